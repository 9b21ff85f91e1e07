// Draws quadrilaterals into a frame that is kept: the window shows it, and it can be read at any time.
#pragma once
#include "engine/render/draw_list.h"
#include "engine/render/frame_filters.h"
#include "engine/render/texture_atlas.h"
#include <array>

namespace engine {

struct Vertex {
    Vec2 at; // in canvas units
    unsigned short part[2]; // on the page, in sixteenths of a pixel
    Color color;
    float grey;
    short clip[4]; // left, bottom, right, top, in eighths of a unit
    short maskPart[2]; // 4096 is its whole width or height
    unsigned short maskPlace[4]; // left, top, width, height on its page
};

class Renderer {
  public:
    Renderer();
    Renderer(const Renderer&) = delete;
    ~Renderer();
    void Resize(int width, int height);
    void Upload(const std::vector<Vertex>& vertices, size_t from, size_t to); // what changed
    void Draw(const DrawList& list, const Rect& canvas, Color background);
    void Show() const; // in the window
    Pixels Read() const;
    TextureAtlas atlas;
    long calls = 0; // to draw, since the start

  private:
    struct Program {
        unsigned id = 0;
        int view = 0, pageSizes = 0; // the locations of its uniforms
    };

    const Program& ProgramFor(const Material& material);
    void SetScissor(const Rect& area, const Rect& canvas) const;
    void DrawQuads(const DrawList::Batch& batch, const Rect& canvas);

    FrameFilters filters;
    std::map<std::array<bool, 4>, Program> programs; // by their switches
    int width = 0, height = 0;
    size_t room = 0;
    unsigned layout = 0, vertexBuffer = 0, indexBuffer = 0, frame = 0, target = 0;
};

} // namespace engine
