/*
 * Cuts sprites out of shared pixel regions and answers questions about their size, border and
 * alpha. A Sprite points to a Picture, which names a rectangle of a Region, and parts of a sheet
 * share that Region. The Region holds the pixels until the atlas uploads them, and gives its room
 * on the shared pages back when it dies.
 */
#include "engine/render/sprite.h"
#include "engine/core/world.h"
#include "engine/render/deferred_pixels.h"
#include "engine/render/picture.h"
#include <utility>

namespace engine {

Region::Region(Pixels source) : width(source.width), height(source.height), pixels(std::move(source)) {}

Region::Region(std::shared_ptr<DeferredPixels> source)
    : width(source->size.width), height(source->size.height), deferred(std::move(source)) {}

void Region::TakeDeferredPixels() {
    // The exchange empties `deferred` first, so the pixels are taken once and later calls do
    // nothing.
    if (deferred) pixels = std::exchange(deferred, {})->Take();
}

Region::~Region() {
    // Counts down what TextureAtlas::Upload has counted up, which happens only for regions that
    // have mip levels.
    if (world && !mipLevels.empty()) --world->alive.pictures;
    // The stored rectangle leaves out the border of one pixel, but the packer needs the one it
    // gave out: 64 x 64 at 1, 1 is freed as 66 x 66 at 0, 0. Pages without a packer belong to a
    // single level.
    for (const auto& [page, rect] : mipLevels)
        if (page->packer) page->packer->Free({rect.x - 1, rect.y - 1, rect.width + 2, rect.height + 2});
}

unsigned char Region::AlphaAt(int x, int y) {
    constexpr unsigned char Opaque = 255;
    if (x < 0 || y < 0 || x >= width || y >= height) return 0;
    TakeDeferredPixels();
    // The exact alpha is there until the upload takes the pixels away. After that a block's middle
    // pixel answers for the whole block, and a region without block alphas is opaque.
    if (!pixels.rgba.empty()) return pixels.rgba[(size_t(y) * width + x) * 4 + 3];
    if (blockAlphas.empty()) return Opaque;
    // Rounds up, as FindBlockAlphas also stores a value for a block cut off by the right edge.
    int blocksPerRow = (width + BlockSize - 1) / BlockSize;
    return blockAlphas[size_t(y / BlockSize) * blocksPerRow + x / BlockSize];
}

unsigned char Picture::AlphaAt(Vec2 point) const {
    // Parts count from the bottom, rows from the top. In a region 100 high, the middle of a part
    // at y 20 with height 40 is row 100 - 20 - 20 = 60.
    return region->AlphaAt(int(part.x + point.x * part.width), int(region->height - part.y - point.y * part.height));
}

Sprite Sprite::Of(Pixels pixels, std::string name, Edges border) {
    if (pixels.width <= 0 || pixels.height <= 0 || pixels.rgba.size() != size_t(pixels.width) * pixels.height * 4) return {};
    Rect all{0, 0, float(pixels.width), float(pixels.height)};
    Sprite whole;
    whole.picture = std::make_shared<Picture>("", all, Edges(), std::make_shared<Region>(std::move(pixels)));
    // Part clamps the border to the picture.
    return whole.Part(std::move(name), all, border);
}

// Reduces two opposite edges until they fit into the length.
static void ClampEdges(float& first, float& second, float length) {
    first = Clamp(first, 0, length);
    // The first edge has precedence: 8 and 5 in a length of 10 become 8 and 2.
    second = Clamp(second, 0, length - first);
}

Sprite Sprite::Part(std::string name, Rect part, Edges border) const {
    if (!picture) return {};
    const Rect& all = picture->part;
    // The rectangle is relative to this sprite, so parts can be cut from parts: x 10 in a part at
    // x 100 is 110 in the region.
    part = Rect{all.x + part.x, all.y + part.y, part.width, part.height}.Within(all); // A sheet may name a part beyond its picture.
    if (part.width < 1 || part.height < 1) return {};
    ClampEdges(border.left, border.right, part.width);
    ClampEdges(border.top, border.bottom, part.height);
    Sprite sprite;
    sprite.picture = std::make_shared<Picture>(std::move(name), part, border, picture->region);
    return sprite;
}

const std::string& Sprite::Name() const {
    // Lets an empty sprite return a reference that stays valid.
    static const std::string none;
    return picture ? picture->name : none;
}

Vec2 Sprite::Size() const {
    if (!picture) return {};
    // At a density of 2, a part 200 pixels wide is 100 units wide.
    return Vec2{picture->part.width, picture->part.height} * (1 / picture->region->density);
}

Edges Sprite::Border() const {
    if (!picture) return {};
    const Edges& border = picture->border;
    float density = picture->region->density;
    return {border.top / density, border.right / density, border.bottom / density, border.left / density};
}

std::string Print(const Sprite& sprite) { return sprite.Name(); }

} // namespace engine
