#include "engine/render/pictures.h"
#include "engine/data/packages.h"
#include "engine/render/deferred_pixels.h"
#include "engine/render/picture.h"
#include <sstream>

namespace engine {

static unsigned Hash(std::string_view text) {
    unsigned hash = 2166136261u;
    for (char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    return hash;
}

// Clearly no finished picture: a pale tile with a frame and a cross.
static Pixels PlaceholderTile(unsigned number) {
    constexpr int size = 128;
    unsigned hash = Hash("tile " + std::to_string(number) + " of the placeholders");
    Color tone = Color(hash & 0xFFFFFF).Toward(0xFFFFFF, 0.5f), line = tone.Toward(0x303040, 0.5f);
    Pixels pixels{size, size, {}};
    pixels.rgba.reserve(size * size * 4);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            bool isFrame = x < 3 || y < 3 || x >= size - 3 || y >= size - 3,
                 isCross = std::abs(x - y) < 2 || std::abs(size - 1 - x - y) < 2;
            Color c = isFrame || isCross ? line : tone;
            pixels.rgba.insert(pixels.rgba.end(), {c.r, c.g, c.b, 255});
        }
    return pixels;
}

// A package may hold a newer picture under the path of a built-in one, so the caches keep the two apart.
static std::string CacheKey(const std::string& path, AssetOrigin origin) {
    return origin == AssetOrigin::Package ? "package:" + path : path;
}

Sprite Pictures::Open(const std::string& path, AssetOrigin origin) {
    Pictures& all = Instance();
    if (Sprite sprite = all.Known(path, origin)) return sprite;
    Sprite sprite = all.Read(path, origin);
    all.known[CacheKey(path, origin)] = sprite.picture;
    return sprite;
}

// A text from a server can name any number of missing pictures, so they share a few tiles of different colours.
Sprite Pictures::Placeholder(const std::string& path) {
    constexpr unsigned tileCount = 16;
    unsigned number = Hash(path) % tileCount;
    Sprite& tile = placeholderTiles[number];
    if (!tile) tile = Sprite::Of(PlaceholderTile(number));
    return tile.Part(path, tile.picture->part);
}

Sprite Pictures::Find(const std::string& path) {
    if (path.empty()) return {};
    try {
        if (Instance().PrefersPackages) return Open(path, AssetOrigin::Package);
    } catch (const PictureError&) {} // The application's picture serves.
    try {
        return Open(path);
    } catch (const PictureError& error) {
        // The placeholder is not cached as the picture, because a package may still bring that.
        Sprite& instead = Instance().placeholders[path];
        if (instead) return instead;
        Log(LogLevel::Warning, "a placeholder for \"" + path + "\": " + error.what());
        return instead = Instance().Placeholder(path);
    }
}

Sprite Pictures::Known(const std::string& path, AssetOrigin origin) const {
    Sprite sprite;
    if (auto at = known.find(CacheKey(path, origin)); at != known.end()) sprite.picture = at->second.lock();
    return sprite;
}

Sprite Pictures::Decoded(const std::string& file, AssetOrigin origin) const {
    Sprite whole;
    auto at = decoded.find(CacheKey(file, origin));
    if (auto region = at == decoded.end() ? nullptr : at->second.lock())
        whole.picture = std::make_shared<Picture>(file, Rect{0, 0, float(region->width), float(region->height)}, Edges(), region);
    return whole;
}

Sprite Pictures::Keep(const std::string& file, AssetOrigin origin, Pixels pixels) {
    if (Sprite faster = Decoded(file, origin)) return faster;
    Sprite whole = Sprite::Of(std::move(pixels), file);
    if (whole) decoded[CacheKey(file, origin)] = whole.picture->region;
    return whole;
}

// A picture that has been dropped before its turn is not decoded.
static Async<> DecodeOnWorker(std::weak_ptr<DeferredPixels> deferred) {
    co_await Job([deferred] {
        if (auto pixels = deferred.lock()) pixels->Decode();
    });
}

Sprite Pictures::Whole(const std::string& file, AssetOrigin origin) {
    if (Sprite whole = Decoded(file, origin)) return whole;
    std::optional<std::string> bytes = ReadAsset(AssetKind::Sprite, file, origin);
    if (!bytes) return {};
    auto deferred = std::make_shared<DeferredPixels>(file, std::move(*bytes));
    auto region = std::make_shared<Region>(deferred);
    decoded[CacheKey(file, origin)] = region;
    Run(DecodeOnWorker(deferred));
    return Decoded(file, origin);
}

Async<Sprite> Pictures::Load(std::string path, AssetOrigin origin) {
    std::string file = path;
    Sprite whole = Instance().Decoded(file, origin);
    std::optional<std::string> bytes = whole ? std::nullopt : ReadAsset(AssetKind::Sprite, file, origin);
    if (!whole && !bytes) { // The path may name a sprite of a sheet.
        file = path.substr(0, path.rfind('/'));
        whole = Instance().Decoded(file, origin);
    }
    if (!whole && !bytes) bytes = ReadAsset(AssetKind::Sprite, file, origin);
    if (bytes) whole = Instance().Keep(file, origin, co_await OnWorker(ReadPicture, *bytes));
    co_return Open(path, origin);
}

std::vector<std::string> Pictures::List(const std::string& path, AssetOrigin origin) {
    std::vector<std::string> paths;
    std::istringstream sheet(ReadAsset(AssetKind::Sheet, path, origin).value_or(""));
    for (std::string line, name; std::getline(sheet, line);)
        if (std::istringstream(line) >> name && name != ".") paths.push_back(path + "/" + name);
    if (!paths.empty()) return paths;
    if (ReadAsset(AssetKind::Sprite, path, origin)) return {path};
    return ListAssets(AssetKind::Sprite, path, origin);
}

Sprite Pictures::Read(const std::string& path, AssetOrigin origin) {
    std::string file = path, part = ".";
    Sprite whole = Whole(path, origin);
    if (size_t slash = path.rfind('/'); !whole && slash != path.npos) {
        file = path.substr(0, slash);
        part = path.substr(slash + 1);
        whole = Whole(file, origin);
    }
    if (!whole) throw PictureError("no such picture");
    std::istringstream sheet(ReadAsset(AssetKind::Sheet, file, origin).value_or(""));
    for (std::string line, name; std::getline(sheet, line);) {
        std::istringstream words(line);
        Rect r;
        Edges b;
        if (!(words >> name >> r.x >> r.y >> r.width >> r.height) || name != part) continue;
        words >> b.left >> b.right >> b.top >> b.bottom;
        if (Sprite sprite = whole.Part(path, r, b)) return sprite;
    }
    if (part != ".") throw PictureError("no such sprite in its sheet");
    return whole;
}

bool Parse(std::string_view path, Sprite& sprite) {
    sprite = Pictures::Find(std::string(path));
    return true;
}

} // namespace engine
