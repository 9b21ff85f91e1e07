// A content package is one file with many assets, each of which is read only when it is asked for.
//
// The file begins with a signature, and the size and the CRC-32 of its table of contents. The table has a row for each asset:
// its size, its CRC-32, the length of its name, its kind and its name. The assets follow in the same order. Numbers are
// little-endian.
#pragma once
#include "engine/data/files.h"
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <unordered_map>

namespace engine {

enum class AssetKind : std::uint8_t { Sprite, Texture, Sheet, Sound, Bytes, Text, Template, Material, Scene };

// Says where to search for an asset. `Any` means among the built-in files, then in the loaded packages.
enum class AssetOrigin : std::uint8_t { Any, BuiltIn, Package };

// A file name extension, and the kind of asset that such a file becomes.
struct Ending {
    const char* text;
    AssetKind kind;
};

// Lists the extensions of the files that become assets.
inline constexpr Ending Endings[] = {{".png", AssetKind::Sprite},  {".jpg", AssetKind::Sprite},  {".sheet", AssetKind::Sheet},
                                     {".ogg", AssetKind::Sound},   {".mp3", AssetKind::Sound},   {".wav", AssetKind::Sound},
                                     {".m4a", AssetKind::Sound},   {".bytes", AssetKind::Bytes}, {".txt", AssetKind::Text},
                                     {".xml", AssetKind::Template}};

struct Asset {
    AssetKind kind;
    // The name without its extension, and with as many folders as make it unique: "GachaUI", "icons/star".
    std::string name;
    std::string bytes;
};

struct PackageError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Package {
  public:
    // Returns the bytes of a package file with these assets.
    static std::string Write(const std::vector<Asset>& assets);
    // Opens a package file. Throws PackageError if it is missing or damaged.
    static std::shared_ptr<const Package> Open(std::string path);

    // Returns whether there is an asset of this name. Names match if one is the end of the other, compared by whole folders:
    // "icons/star" finds "star" and "ui/icons/star". Letter case counts.
    bool Contains(std::string_view name) const;
    // Returns whether there is an asset under exactly this name.
    bool Holds(std::string_view path) const;
    // Returns the bytes of the asset of this name, which is matched as in Contains, or null if there is none. Textures and
    // sprites count as the same kind, and so do scenes and templates. Throws PackageError if the asset is damaged.
    // It may be called from any thread.
    std::optional<std::string> Read(AssetKind kind, std::string_view name) const;
    // Returns the names of all assets of exactly this kind.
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

    // Throws PackageError unless the file has been valid so far.
    void Require(bool isValid) const;
    std::string ReadTable() const;
    void ReadEntries(std::string_view table);
    // Returns the first entry that matches the name and for which the function returns true, or null.
    template <class F> const Entry* Find(std::string_view name, F accepts) const;
    std::string path;
    OpenFile file;
    std::vector<Entry> entries;
    // The entries by their names without folders.
    std::unordered_multimap<std::string_view, const Entry*> byName;
};

} // namespace engine
