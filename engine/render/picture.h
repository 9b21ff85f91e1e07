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

// This is a copy of the pixels on a page of the atlas.
struct PageCopy {
    std::shared_ptr<AtlasPage> page;
    // This excludes the border of one pixel that a picture has on a shared page.
    AtlasRect spot;
};

class DeferredPixels;

struct Region {
    explicit Region(Pixels pixels);
    explicit Region(std::shared_ptr<DeferredPixels> deferred);
    Region(const Region&) = delete;
    ~Region();
    // Returns whether this pixel is visible. Rows count from the top.
    bool Shows(int x, int y);
    // Fills `pixels` if they have been deferred, and waits for the worker if it is decoding them.
    void TakeDeferredPixels();

    int width, height;
    // This is known once the pixels are on a page.
    bool isOpaque = false;
    // This is emptied once the pixels are in the atlas.
    Pixels pixels;
    // This stands in for the pixels until they are first needed.
    std::shared_ptr<DeferredPixels> deferred;
    // For a picture in the atlas, this says for each block of 4 x 4 pixels whether it is visible. If it is empty, all are.
    std::vector<bool> seen;
    // Holds the mip levels, each half as large as the one before.
    std::vector<PageCopy> copies;
};

struct Picture {
    std::string name;
    // This is in pixels of the region, from its lower left corner.
    Rect part;
    Edges border;
    std::shared_ptr<Region> region;
};

} // namespace engine
