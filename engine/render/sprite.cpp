#include "engine/render/sprite.h"
#include "engine/core/world.h"
#include "engine/render/deferred_pixels.h"
#include "engine/render/picture.h"
#include <utility>

namespace engine {

constexpr int LeastSeen = 26; // This is an alpha of 0.1.

Region::Region(Pixels given) : width(given.width), height(given.height), pixels(std::move(given)) {}

Region::Region(std::shared_ptr<DeferredPixels> given) : width(given->Size.width), height(given->Size.height), deferred(std::move(given)) {}

void Region::TakeDeferredPixels() {
    if (deferred) pixels = std::exchange(deferred, {})->Take();
}

Region::~Region() {
    if (world && !copies.empty()) --world->alive.pictures;
    for (const auto& [page, spot] : copies)
        if (page->packer) page->packer->Give({spot.x - 1, spot.y - 1, spot.width + 2, spot.height + 2});
}

bool Region::Shows(int x, int y) {
    if (x < 0 || y < 0 || x >= width || y >= height) return false;
    TakeDeferredPixels();
    if (!pixels.rgba.empty()) return pixels.rgba[(size_t(y) * width + x) * 4 + 3] >= LeastSeen;
    return seen.empty() || seen[size_t(y / 4) * ((width + 3) / 4) + x / 4];
}

Sprite Sprite::Of(Pixels pixels, std::string name, Edges border) {
    if (pixels.width <= 0 || pixels.height <= 0 || pixels.rgba.size() != size_t(pixels.width) * pixels.height * 4) return {};
    Rect all{0, 0, float(pixels.width), float(pixels.height)};
    Sprite whole;
    whole.picture = std::make_shared<Picture>("", all, Edges(), std::make_shared<Region>(std::move(pixels)));
    return whole.Part(std::move(name), all, border);
}

Sprite Sprite::Part(std::string name, Rect part, Edges border) const {
    if (!picture) return {};
    const Rect& all = picture->part;
    part = Rect{all.x + part.x, all.y + part.y, part.width, part.height}.Within(all); // A sheet may name a part beyond its picture.
    if (part.width < 1 || part.height < 1) return {};
    auto hold = [](float& first, float& second, float most) {
        first = Clamp(first, 0, most);
        second = Clamp(second, 0, most - first);
    };
    hold(border.left, border.right, part.width);
    hold(border.top, border.bottom, part.height);
    Sprite made;
    made.picture = std::make_shared<Picture>(std::move(name), part, border, picture->region);
    return made;
}

const std::string& Sprite::Name() const {
    static const std::string none;
    return picture ? picture->name : none;
}

Vec2 Sprite::Size() const { return picture ? Vec2{picture->part.width, picture->part.height} : Vec2(); }

Edges Sprite::Border() const { return picture ? picture->border : Edges(); }

bool Sprite::Shows(Vec2 at) const {
    if (!picture) return false;
    const Rect& part = picture->part;
    return picture->region->Shows(int(part.x + at.x * part.width), int(picture->region->height - part.y - at.y * part.height));
}

std::string Print(const Sprite& sprite) { return sprite.Name(); }

} // namespace engine
