// What stands behind a sprite: a part of some pixels, which wait in memory until they are first drawn and then live on a
// page in the graphics card, until the last sprite of them has gone.
#pragma once
#include "engine/render/shelf_packer.h"
#include "engine/render/sprite.h"

namespace engine {

struct PageCopy { // of the pixels on a page
    std::shared_ptr<ShelfPacker> page;
    AtlasRect spot; // without the frame of one pixel around it
    int array = 0, layer = 0;
};

struct Region {
    explicit Region(Pixels pixels);
    Region(const Region&) = delete;
    ~Region();
    bool Shows(int x, int y) const; // can this pixel be seen? From the top row down

    int width, height;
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
