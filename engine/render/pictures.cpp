#include "engine/render/pictures.h"
#include "engine/data/packages.h"
#include "engine/render/deferred_pixels.h"
#include "engine/render/picture.h"
#include <iterator>
#include <sstream>

namespace engine {

constexpr const char* WholePicture = "."; // The name by which a sheet describes the picture as a whole.

// The 32-bit FNV-1a hash.
static unsigned Hash(std::string_view text) {
    constexpr unsigned OffsetBasis = 2166136261u, Prime = 16777619u;
    unsigned hash = OffsetBasis;
    for (char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * Prime;
    return hash;
}

// Draws a pale tile with a frame and a cross, which nobody takes for a finished picture.
static Pixels PlaceholderTile(unsigned number) {
    constexpr int Size = 128, FrameWidth = 3, CrossWidth = 2;
    unsigned hash = Hash("tile " + std::to_string(number) + " of the placeholders");
    Color background = Color(hash & 0xFFFFFF).Toward(0xFFFFFF, 0.5f), line = background.Toward(0x303040, 0.5f);
    Pixels pixels{Size, Size, {}};
    pixels.rgba.reserve(Size * Size * 4);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            bool isFrame = x < FrameWidth || y < FrameWidth || x >= Size - FrameWidth || y >= Size - FrameWidth;
            bool isCross = std::abs(x - y) < CrossWidth || std::abs(Size - 1 - x - y) < CrossWidth;
            Color color = isFrame || isCross ? line : background;
            pixels.rgba.insert(pixels.rgba.end(), {color.r, color.g, color.b, 255});
        }
    return pixels;
}

// A package may hold a newer picture under the path of a built-in one, so the caches keep the two apart.
static std::string CacheKey(const std::string& path, AssetOrigin origin) {
    return origin == AssetOrigin::Package ? "package:" + path : path;
}

Sprite Pictures::Open(const std::string& path, AssetOrigin origin) {
    Pictures& pictures = Instance();
    if (Sprite cached = pictures.FindSprite(path, origin)) return cached;
    Sprite sprite = pictures.Read(path, origin);
    pictures.sprites[CacheKey(path, origin)] = sprite.picture;
    return sprite;
}

float Pictures::AlphaAt(const Sprite& sprite, Vec2 point) {
    constexpr float Opaque = 255;
    return sprite ? sprite.picture->AlphaAt(point) / Opaque : 0;
}

// A text from a server can name any number of missing pictures, so they share a few tiles of different colours.
Sprite Pictures::MakePlaceholder(const std::string& path) {
    constexpr unsigned TileCount = 16;
    unsigned number = Hash(path) % TileCount;
    Sprite& tile = placeholderTiles[number];
    if (!tile) tile = Sprite::Of(PlaceholderTile(number));
    return tile.Part(path, tile.picture->part);
}

Sprite Pictures::Find(const std::string& path) {
    if (path.empty()) return {};
    try {
        if (Instance().prefersPackages) return Open(path, AssetOrigin::Package);
    } catch (const PictureError&) {} // The built-in picture is used instead.
    try {
        return Open(path);
    } catch (const PictureError& error) {
        // Placeholders have a cache of their own, because a package that is loaded later may bring the picture.
        Sprite& placeholder = Instance().placeholders[path];
        if (placeholder) return placeholder;
        Log(LogLevel::Warning, "a placeholder for \"" + path + "\": " + error.what());
        placeholder = Instance().MakePlaceholder(path);
        return placeholder;
    }
}

Sprite Pictures::FindSprite(const std::string& path, AssetOrigin origin) const {
    Sprite sprite;
    auto cached = sprites.find(CacheKey(path, origin));
    if (cached != sprites.end()) sprite.picture = cached->second.lock();
    return sprite;
}

Sprite Pictures::FindWhole(const std::string& file, AssetOrigin origin) const {
    auto cached = regions.find(CacheKey(file, origin));
    std::shared_ptr<Region> region = cached == regions.end() ? nullptr : cached->second.lock();
    if (!region) return {};
    Sprite whole;
    whole.picture = std::make_shared<Picture>(file, Rect{0, 0, float(region->width), float(region->height)}, Edges(), region);
    return whole;
}

// Another load of the same file may have ended first. Its pixels are used then.
Sprite Pictures::CacheWhole(const std::string& file, AssetOrigin origin, Pixels pixels) {
    if (Sprite cached = FindWhole(file, origin)) return cached;
    Sprite whole = Sprite::Of(std::move(pixels), file);
    if (whole) CacheRegion(file, origin, whole.picture->region);
    return whole;
}

// Returns the number of pixels in a canvas unit that a sheet states for the whole picture, or 1.
static float DensityIn(const std::string& sheetText) {
    std::istringstream sheet(sheetText);
    for (std::string line, entry; std::getline(sheet, line);) {
        std::istringstream words(line);
        if (!(words >> entry) || entry != WholePicture) continue;
        std::vector<float> numbers(std::istream_iterator<float>(words), {});
        constexpr size_t DensityIndex = 8; // After the rectangle and the border.
        return numbers.size() > DensityIndex && numbers[DensityIndex] > 0 ? numbers[DensityIndex] : 1;
    }
    return 1;
}

void Pictures::CacheRegion(const std::string& file, AssetOrigin origin, const std::shared_ptr<Region>& region) {
    region->density = DensityIn(ReadAsset(AssetKind::Sheet, file, origin).value_or(""));
    regions[CacheKey(file, origin)] = region;
}

// A picture that has been dropped before its turn is not decoded.
static Async<> DecodeOnWorker(std::weak_ptr<DeferredPixels> deferred) {
    co_await Job([deferred] {
        if (auto pixels = deferred.lock()) pixels->Decode();
    });
}

Sprite Pictures::ReadWhole(const std::string& file, AssetOrigin origin) {
    if (Sprite cached = FindWhole(file, origin)) return cached;
    std::optional<std::string> bytes = ReadAsset(AssetKind::Sprite, file, origin);
    if (!bytes) return {};
    auto deferred = std::make_shared<DeferredPixels>(file, std::move(*bytes));
    auto region = std::make_shared<Region>(deferred);
    CacheRegion(file, origin, region);
    if (decodesAhead) RunWhileAlive(DecodeOnWorker(deferred));
    return FindWhole(file, origin);
}

Async<Sprite> Pictures::Load(std::string path, AssetOrigin origin) {
    std::string file = path;
    Sprite whole = Instance().FindWhole(file, origin);
    std::optional<std::string> bytes = whole ? std::nullopt : ReadAsset(AssetKind::Sprite, file, origin);
    if (!whole && !bytes) { // The path may name a sprite of a sheet.
        file = path.substr(0, path.rfind('/'));
        whole = Instance().FindWhole(file, origin);
    }
    if (!whole && !bytes) bytes = ReadAsset(AssetKind::Sprite, file, origin);
    // The sprite keeps the pixels in the cache until Open has found them there.
    if (bytes) whole = Instance().CacheWhole(file, origin, co_await OnWorker(ReadPicture, *bytes));
    co_return Open(path, origin);
}

std::vector<std::string> Pictures::List(const std::string& path, AssetOrigin origin) {
    std::vector<std::string> paths;
    std::istringstream sheet(ReadAsset(AssetKind::Sheet, path, origin).value_or(""));
    for (std::string line, name; std::getline(sheet, line);)
        if (std::istringstream(line) >> name && name != WholePicture) paths.push_back(path + "/" + name);
    if (!paths.empty()) return paths;
    if (ReadAsset(AssetKind::Sprite, path, origin)) return {path};
    return ListAssets(AssetKind::Sprite, path, origin);
}

// Returns the sprite that the sheet describes under this name, or null if it has none.
static Sprite CutFromSheet(const std::string& sheetText, const std::string& name, const Sprite& whole, const std::string& path) {
    std::istringstream sheet(sheetText);
    for (std::string line, entry; std::getline(sheet, line);) {
        std::istringstream words(line);
        Rect rect;
        if (!(words >> entry >> rect.x >> rect.y >> rect.width >> rect.height) || entry != name) continue;
        Edges border;
        words >> border.left >> border.right >> border.top >> border.bottom;
        if (Sprite sprite = whole.Part(path, rect, border)) return sprite;
    }
    return {};
}

// The path names a picture, or else a sprite in the sheet of the picture that the path's folder names.
Sprite Pictures::Read(const std::string& path, AssetOrigin origin) {
    std::string file = path, name = WholePicture;
    Sprite whole = ReadWhole(path, origin);
    size_t slash = path.rfind('/');
    if (!whole && slash != path.npos) {
        file = path.substr(0, slash);
        name = path.substr(slash + 1);
        whole = ReadWhole(file, origin);
    }
    if (!whole) throw PictureError("no such picture");
    if (Sprite sprite = CutFromSheet(ReadAsset(AssetKind::Sheet, file, origin).value_or(""), name, whole, path)) return sprite;
    if (name != WholePicture) throw PictureError("no such sprite in its sheet");
    return whole;
}

bool Parse(std::string_view path, Sprite& sprite) {
    sprite = Pictures::Find(std::string(path));
    return true;
}

} // namespace engine
