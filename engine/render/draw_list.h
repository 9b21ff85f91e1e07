// The draw calls of one frame. For each changed area it keeps the quads that can be seen there, in batches that share a texture.
#pragma once
#include "engine/render/filter_kind.h"
#include "engine/render/picture.h"

namespace engine {

// The textures and shader features that a quad needs. Each feature costs time in every pixel, so it is on only where it is used.
struct Material {
    const AtlasPage *page = nullptr, *maskPage = nullptr;
    bool maskReadsGrey = false;
    // Its mask is upright and stretched as a whole.
    bool isMaskPlain = false;
    bool isGrey = false, isClipped = false, isBlended = false;
    // Its colours are multiplied by those of its corners.
    bool isTinted = false;
    // Its corners differ in their colours.
    bool isGradient = false;
    // Its edges, or those of its mask, cross the rows of pixels and have to be smoothed.
    bool isTurned = false;
};

// The part of the screen that a quad covers, and how.
struct Footprint {
    // The visible part in canvas units, or an empty rectangle.
    Rect visible;
    Material material;
    // The part of the visible rectangle in which it hides all that lies behind.
    Rect opaque;
};

// An image effect on everything that the first `quadCount` quads have drawn.
struct FilterPass {
    unsigned quadCount;
    FilterKind kind;
};

struct DrawList {
    // One draw call. It draws the quads of an index range, or applies an image effect if `filter` is set.
    struct Batch {
        Material material;
        unsigned firstIndex = 0, indexCount = 0;
        std::optional<FilterKind> filter;
    };

    struct Area {
        // In canvas units, aligned to whole pixels.
        Rect rect;
        bool needsClearing = true;
        std::vector<Batch> batches;
    };

    // Everything that could be drawn. The order holds indices of footprints, from the back to the front.
    struct Scene {
        const std::vector<Footprint>& footprints;
        const std::vector<unsigned>& order;
        std::vector<FilterPass> passes; // Sorted by their quad counts.
        Rect canvas;
        Vec2 pixelsPerUnit;
    };

    // Replaces the list by the draw calls that repaint the changed rectangles.
    void Build(const Scene& scene, const std::vector<Rect>& changed);

    std::vector<Area> areas;
    std::vector<unsigned> indices; // Vertex indices, six for each quad.

  private:
    void FindVisibleQuads(const Scene& scene);
    void FillArea(const Scene& scene, Area& area);
    void AddQuad(Area& area, unsigned quad, const Material& material);

    // The quads that can be seen in any of the areas, as positions in the scene's drawing order.
    std::vector<unsigned> visible;
};

} // namespace engine
