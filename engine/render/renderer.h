// Draws quads into a frame that keeps its contents. The window shows it, and it can be read at any time. Its rows are stored from the top
// down, as in windows and pictures, so that a driver without a graphics card shows it with a plain copy.
#pragma once
#include "engine/render/draw_list.h"
#include "engine/render/frame_filters.h"
#include "engine/render/texture_atlas.h"
#include <array>

namespace engine {

// These clamp a number to what a vertex can hold.
inline short ToShort(float value) { return short(Clamp(value, -32767, 32767)); }

inline unsigned short ToUnsignedShort(float value) { return static_cast<unsigned short>(Clamp(value, 0, 65535)); }

struct Vertex {
    // The vertex shader divides by the same numbers.
    static constexpr float ClipStepsPerUnit = 8, MaskUvSteps = 4096;
    static constexpr int PlaceStepsPerPixel = 8;

    // In canvas units.
    Vec2 position;
    // The texture coordinate on the page, in steps of Quad::UvStepsPerPixel.
    unsigned short uv[2];
    Color color;
    float grey;
    // Left, bottom, right and top in canvas units, in steps of ClipStepsPerUnit.
    short clip[4];
    // The position in the rectangle that the mask covers. MaskUvSteps is its whole width or height.
    short maskUv[2];
    // The mask's left, top, width and height on its page, in pixels.
    unsigned short maskRect[4];
    // The mask's nine-slice border on its page: left, bottom, right and top, in pixels.
    unsigned short maskBorder[4];
    // The size of the rectangle that the mask covers, in the scale in which the border is shown one to one.
    unsigned short maskSize[2];
    // For a turned picture, whose edges are smoothed: the distance from its middle, and half of its size, in steps of
    // PlaceStepsPerPixel. Other pictures have no edges nearby.
    short fromMiddle[2] = {0, 0};
    unsigned short halfSize[2] = {PlaceStepsPerPixel, PlaceStepsPerPixel};
};

class Renderer {
  public:
    Renderer();
    Renderer(const Renderer&) = delete;
    ~Renderer();
    void Resize(int width, int height);
    // Uploads the changed range of vertices.
    void Upload(const std::vector<Vertex>& vertices, size_t first, size_t end);
    void Draw(const DrawList& list, const Rect& canvas, Color background);
    // Copies the frame to the window.
    void Show() const;
    // Reads the frame back.
    Pixels Read() const;

    TextureAtlas atlas;
    // Counts the draw calls since the start.
    long calls = 0;

  private:
    struct Program {
        unsigned id = 0;
        int view = 0, texelSizes = 0; // The locations of its uniforms.
    };

    const Program& ProgramFor(const Material& material);
    void AllocateFrame(unsigned format);
    void SetScissor(const Rect& area, const Rect& canvas) const;
    void DrawQuads(const DrawList::Batch& batch, const Rect& canvas);

    FrameFilters filters;
    // Maps a combination of shader switches to its program.
    std::map<std::array<bool, 8>, Program> programs;
    int width = 0, height = 0;
    // The number of vertices that the vertex buffer has room for.
    size_t vertexCapacity = 0;
    unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0, frameBuffer = 0, frameTexture = 0;
};

} // namespace engine
