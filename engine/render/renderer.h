// Draws quadrilaterals into a frame that is kept: the window shows it, and it can be read at any time.
#pragma once
#include "engine/render/frame_filters.h"
#include "engine/render/texture_atlas.h"

namespace engine {

struct Vertex {
    Vec2 at; // in canvas units
    unsigned short part[2]; // on the page, in sixteenths of a pixel
    unsigned char array, layer, grey, mask;
    Color color;
    short clip[4]; // left, bottom, right, top, in eighths of a unit
    short maskPart[2]; // 4096 is its whole width or height
    unsigned short maskPlace[4]; // left, top, width, height on its page
};

constexpr unsigned char NoMask = 255; // else the array and the layer, in three and five bits

constexpr unsigned short GreyMask = 0x8000; // Added to the left of maskPlace: the grey level counts, not the alpha.

// An image effect on all that the first so many indices draw.
struct FilterPass {
    int indexCount;
    FilterKind kind;
};

struct View {
    Rect canvas, changed; // in canvas units: all of it, and what has to be drawn
    Color background;
    bool hasMasks;
    std::vector<FilterPass> passes = {}; // in the order of their index counts
};

class Renderer {
  public:
    Renderer();
    Renderer(const Renderer&) = delete;
    ~Renderer();
    void Resize(int width, int height);
    void Upload(const std::vector<Vertex>& vertices, size_t from, size_t to); // what changed
    void SetOrder(const std::vector<unsigned>& indices);
    void Draw(const View& view);
    void Show() const; // in the window
    Pixels Read() const;
    TextureAtlas atlas;
    long calls = 0; // to draw, since the start

  private:
    void Compile(bool withMasks);
    void DrawIndices(int from, int to);
    FrameFilters filters;
    int width = 0, height = 0, arrays = 0, count = 0;
    bool hasMasks = false;
    size_t room = 0, indexRoom = 0;
    unsigned program = 0, layout = 0, vertexBuffer = 0, indexBuffer = 0, frame = 0, target = 0;
};

} // namespace engine
