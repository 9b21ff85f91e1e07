// The quadrilaterals of one graphic while it draws, in its own terms.
#pragma once
#include "engine/render/painter.h"
#include "engine/render/texture_atlas.h"

namespace engine {

struct Quad {
    Vec2 at[4];
    // Holds the texture coordinates on the page, in sixteenths of a pixel.
    unsigned short part[4][2];
    Color color[4];
    // This is null in the unused quads of a block.
    const AtlasPage* page;
    unsigned char grey;
    // Tells whether the picture is opaque, whatever the vertex colours are.
    bool isOpaque;
};

struct Sheet {
    TextureAtlas& atlas;
    // Plain colours are drawn with this sprite.
    Sprite white;
    Rect space;
    // This is the scale for what is rasterised to size.
    float pixelsPerUnit = 1;
    // This is the same scale, reduced where an object is shown smaller than it is.
    float scale = 1;
    unsigned char grey = 0;
    bool onPixels = false;
    std::vector<Quad> quads;
    // Keeps the regions that the quads show alive.
    std::vector<std::shared_ptr<Region>> regions;
};

} // namespace engine
