// Collects the quads of one object while its graphics draw, in the object's own coordinates.
#pragma once
#include "engine/render/painter.h"
#include "engine/render/texture_atlas.h"

namespace engine {

struct Quad {
    static constexpr int UvStepsPerPixel = 16;

    Vec2 positions[4];
    // The texture coordinates on the page, in steps of a fraction of a pixel.
    unsigned short uvs[4][2];
    Color colors[4];
    // Null in the unused quads of a block.
    const AtlasPage* page;
    unsigned char grey;
    // Says whether the picture is opaque. The vertex colours may still be translucent.
    bool isOpaque;
    // Says whether the picture fades out by itself, so that its edges need no smoothing when it is turned.
    bool hasClearEdges;
};

struct PaintContext {
    TextureAtlas& atlas;
    // Plain colours are drawn with this sprite.
    Sprite white;
    // The object's own rectangle.
    Rect space;
    // The scale in which glyphs are rasterised.
    float pixelsPerUnit = 1;
    // The scale in which the object is shown. It chooses the mip levels.
    float scale = 1;
    unsigned char grey = 0;
    bool snapsToPixels = false;
    std::vector<Quad> quads;
    // The pixels that the quads show. Holding them keeps them in the atlas.
    std::vector<std::shared_ptr<Region>> regions;
};

} // namespace engine
