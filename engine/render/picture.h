// What stands behind a sprite: a part of some pixels, which wait in memory until they are first drawn and then live on a
// page in the graphics card, until the last sprite of them has gone.
#pragma once
#include "engine/render/shelf_packer.h"
#include "engine/render/sprite.h"

namespace engine {

// One texture. Small pictures share a page; a large picture has one to itself, without a packer.
struct AtlasPage {
    unsigned texture = 0;
    int width = 0, height = 0;
    std::optional<ShelfPacker> packer;
};

struct PageCopy { // of the pixels on a page
    std::shared_ptr<AtlasPage> page;
    AtlasRect spot; // without the frame of one pixel that it has on a shared page
};

struct Region {
    explicit Region(Pixels pixels);
    Region(const Region&) = delete;
    ~Region();
    bool Shows(int x, int y) const; // can this pixel be seen? From the top row down

    int width, height;
    bool isOpaque = false; // known once the pixels are on a page
    Pixels pixels; // none once they are on a page
    std::vector<bool> seen; // then: of each block of 4 x 4; none: all can
    std::vector<PageCopy> copies; // each half as large as the one before, for where it is shown small
};

struct Picture {
    std::string name;
    Rect part; // in pixels of the region, from its lower left corner
    Edges border;
    std::shared_ptr<Region> region;
};

} // namespace engine
