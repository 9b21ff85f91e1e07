// The data behind a sprite. Its pixels wait in memory until they are first drawn. Then they move into the texture atlas, where they
// stay until the last sprite that shows them has been destroyed.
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

struct MipLevel {
    std::shared_ptr<AtlasPage> page;
    // Excludes the border of one pixel that a picture has on a shared page.
    AtlasRect rect;
};

class DeferredPixels;

// The pixels of one picture file, which all sprites of its sheet share.
struct Region {
    // A picture in the atlas knows its alpha only for each block of so many pixels squared.
    static constexpr int BlockSize = 4;

    explicit Region(Pixels pixels);
    explicit Region(std::shared_ptr<DeferredPixels> deferred);
    Region(const Region&) = delete;
    ~Region();
    // Returns the alpha of this pixel, which is 0 outside the region. Rows count from the top.
    unsigned char AlphaAt(int x, int y);
    // Fills `pixels` if they have been deferred, and waits for the worker if it is decoding them.
    void TakeDeferredPixels();

    int width, height;
    // The number of pixels in a canvas unit. A picture that is also shown enlarged has more than one.
    float density = 1;
    // Known once the pixels are in the atlas.
    bool isOpaque = false;
    // All of its outermost pixels are transparent. Known once the pixels are in the atlas.
    bool hasClearEdges = false;
    // Empty once the pixels are in the atlas.
    Pixels pixels;
    // Stands in for the pixels until they are first needed.
    std::shared_ptr<DeferredPixels> deferred;
    // The alpha in the middle of each block, row by row. If the list is empty, all blocks are opaque.
    std::vector<unsigned char> blockAlphas;
    // A large rectangle of opaque pixels around the middle, or an empty one. Known once the pixels are in the atlas.
    AtlasRect opaqueCore{};
    // Each level is half as large as the one before.
    std::vector<MipLevel> mipLevels;
};

struct Picture {
    // Returns the alpha at this point. (0, 0) is the lower left corner, and (1, 1) the upper right.
    unsigned char AlphaAt(Vec2 point) const;

    std::string name;
    // In pixels of the region, from its lower left corner.
    Rect part;
    Edges border;
    std::shared_ptr<Region> region;
};

} // namespace engine
