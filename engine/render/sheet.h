// The quadrilaterals of one graphic while it draws, in its own terms.
#pragma once
#include "engine/render/painter.h"
#include "engine/render/texture_atlas.h"

namespace engine {

struct Quad {
    Vec2 at[4];
    unsigned short part[4][2]; // on the page, in sixteenths of a pixel
    Color color[4];
    const AtlasPage* page; // null in the spare quads of a block
    unsigned char grey;
    bool isOpaque; // its picture, whatever its colours are
};

struct Sheet {
    TextureAtlas& atlas;
    Sprite white; // what plain colours are drawn with
    Rect space;
    float pixelsPerUnit = 1; // for what is made to measure
    float scale = 1; // the same where an object is shown smaller than it is
    unsigned char grey = 0;
    bool onPixels = false;
    std::vector<Quad> quads;
    std::vector<std::shared_ptr<Region>> regions; // what they show; kept as long as they are
};

} // namespace engine
