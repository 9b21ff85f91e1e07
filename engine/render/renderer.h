// Draws quadrilaterals into a frame that is kept: the window shows it, and it can be read at any time.
#pragma once
#include "engine/render/draw_list.h"
#include "engine/render/frame_filters.h"
#include "engine/render/texture_atlas.h"
#include <array>

namespace engine {

struct Vertex {
    // This is in canvas units.
    Vec2 at;
    // This is the texture coordinate on the page, in sixteenths of a pixel.
    unsigned short part[2];
    Color color;
    float grey;
    // Holds left, bottom, right and top, in eighths of a unit.
    short clip[4];
    // This is the coordinate in the mask, where 4096 is its whole width or height.
    short maskPart[2];
    // Holds the mask's left, top, width and height on its page.
    unsigned short maskPlace[4];
};

class Renderer {
  public:
    Renderer();
    Renderer(const Renderer&) = delete;
    ~Renderer();
    void Resize(int width, int height);
    // Uploads the changed range of vertices.
    void Upload(const std::vector<Vertex>& vertices, size_t from, size_t to);
    void Draw(const DrawList& list, const Rect& canvas, Color background);
    // Presents the picture in the window.
    void Show() const;
    Pixels Read() const;
    TextureAtlas atlas;
    // Counts the draw calls since the start.
    long calls = 0;

  private:
    struct Program {
        unsigned id = 0;
        int view = 0, pageSizes = 0; // Locations of its uniforms.
    };

    const Program& ProgramFor(const Material& material);
    void SetScissor(const Rect& area, const Rect& canvas) const;
    void DrawQuads(const DrawList::Batch& batch, const Rect& canvas);

    FrameFilters filters;
    // Maps a combination of shader switches to its program.
    std::map<std::array<bool, 4>, Program> programs;
    int width = 0, height = 0;
    size_t room = 0;
    unsigned layout = 0, vertexBuffer = 0, indexBuffer = 0, frame = 0, target = 0;
};

} // namespace engine
