#include "engine/render/pictures.h"
#include "engine/data/packages.h"
#include "engine/render/picture.h"
#include <sstream>

namespace engine {

// Clearly no finished picture: a pale tile with a frame and a cross, in a colour of its own for each name.
static Pixels Placeholder(const std::string& name) {
    constexpr int size = 128;
    unsigned hash = 2166136261u;
    for (char c : name) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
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

Sprite Pictures::Open(const std::string& path) {
    Pictures& all = Instance();
    if (Sprite sprite = all.Known(path)) return sprite;
    Sprite sprite = all.Read(path);
    all.known[path] = sprite.picture;
    return sprite;
}

Sprite Pictures::Find(const std::string& path) {
    if (path.empty()) return {};
    try {
        return Open(path);
    } catch (const PictureError& error) {
        Sprite& instead = Instance().placeholders[path]; // not known: a package may still bring it
        if (instead) return instead;
        Log(LogLevel::Warning, "a placeholder for \"" + path + "\": " + error.what());
        return instead = Sprite::Of(Placeholder(path), path);
    }
}

Sprite Pictures::Known(const std::string& path) const {
    Sprite sprite;
    if (auto at = known.find(path); at != known.end()) sprite.picture = at->second.lock();
    return sprite;
}

static std::optional<std::string> BytesOf(const std::string& path) {
    std::optional<std::string> bytes = ReadAsset(AssetKind::Sprite, path);
    return bytes ? bytes : Packages::Read(AssetKind::Texture, path);
}

Sprite Pictures::Decoded(const std::string& file) const {
    Sprite whole;
    auto at = decoded.find(file);
    if (auto region = at == decoded.end() ? nullptr : at->second.lock())
        whole.picture = std::make_shared<Picture>(file, Rect{0, 0, float(region->width), float(region->height)}, Edges(), region);
    return whole;
}

Sprite Pictures::Keep(const std::string& file, Pixels pixels) {
    if (Sprite faster = Decoded(file)) return faster;
    Sprite whole = Sprite::Of(std::move(pixels), file);
    if (whole) decoded[file] = whole.picture->region;
    return whole;
}

Sprite Pictures::Whole(const std::string& file) {
    if (Sprite whole = Decoded(file)) return whole;
    std::optional<std::string> bytes = BytesOf(file);
    return bytes ? Keep(file, ReadPicture(*bytes)) : Sprite();
}

Async<Sprite> Pictures::Load(std::string path) {
    std::string file = path;
    Sprite whole = Instance().Decoded(file);
    std::optional<std::string> bytes = whole ? std::nullopt : BytesOf(file);
    if (!whole && !bytes) { // one of a sheet?
        file = path.substr(0, path.rfind('/'));
        whole = Instance().Decoded(file);
    }
    if (!whole && !bytes) bytes = BytesOf(file);
    if (bytes) whole = Instance().Keep(file, co_await OnWorker(ReadPicture, *bytes));
    co_return Open(path);
}

Sprite Pictures::Read(const std::string& path) {
    std::string file = path, part = ".";
    Sprite whole = Whole(path);
    if (size_t slash = path.rfind('/'); !whole && slash != path.npos) {
        file = path.substr(0, slash);
        part = path.substr(slash + 1);
        whole = Whole(file);
    }
    if (!whole) throw PictureError("no such picture");
    std::istringstream sheet(ReadAsset(AssetKind::Sheet, file).value_or(""));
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
