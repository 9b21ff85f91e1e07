// A content package: one file with many assets, each read only when it is asked for.
//
// It begins with a mark, then the size and the CRC-32 of its table of contents. The table has for each asset its kind, the
// length of its name, its size, its CRC-32 and its name; the assets follow in the same order. Numbers are little-endian.
#pragma once
#include "engine/data/files.h"
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <unordered_map>

namespace engine {

enum class AssetKind : std::uint8_t { Sprite, Texture, Sheet, Sound, Bytes, Text, Template, Material, Scene };

// Where an asset is looked for. Any: among the built-in files, then in the loaded packages.
enum class AssetOrigin : std::uint8_t { Any, BuiltIn, Package };

struct Ending {
    const char* Text;
    AssetKind Kind;
};

// Lists the extensions of the files that become assets.
inline constexpr Ending Endings[] = {{".png", AssetKind::Sprite},  {".jpg", AssetKind::Sprite},  {".sheet", AssetKind::Sheet},
                                     {".ogg", AssetKind::Sound},   {".mp3", AssetKind::Sound},   {".wav", AssetKind::Sound},
                                     {".m4a", AssetKind::Sound},   {".bytes", AssetKind::Bytes}, {".txt", AssetKind::Text},
                                     {".xml", AssetKind::Template}};

struct Asset {
    AssetKind Kind;
    // This has no extension, and as many of its folders as make it unique: "GachaUI", "icons/star".
    std::string Name;
    std::string Bytes;
};

struct PackageError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Package {
  public:
    // Returns the bytes of a package file with these assets.
    static std::string Write(const std::vector<Asset>& assets);
    // Throws if the file is damaged, as Read does.
    static std::shared_ptr<const Package> Open(std::string path);

    // By name, letter by letter; more folders than it was given do no harm, nor do fewer. A texture will do as a sprite and
    // a scene as a template, and the other way round.
    bool Contains(std::string_view name) const;
    // Returns whether there is an asset under exactly this name.
    bool Holds(std::string_view path) const;
    // Returns the asset's bytes, or null if there is none. It may be called from any thread.
    std::optional<std::string> Read(AssetKind kind, std::string_view name) const;
    std::vector<std::string> Names(AssetKind kind) const;

    std::vector<std::string> Scenes() const { return Names(AssetKind::Scene); }

    explicit Package(const std::string& path);

  private:
    struct Entry {
        AssetKind kind;
        std::string name;
        long start, size;
        std::uint32_t crc;
    };
    template <class F> const Entry* Find(std::string_view name, F fits) const;
    std::string path;
    OpenFile file;
    std::vector<Entry> entries;
    // Maps a file name without its folders to its entries.
    std::unordered_multimap<std::string_view, const Entry*> byName;
};

} // namespace engine
