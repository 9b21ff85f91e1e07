// A content package: one file with many assets, each read only when it is asked for.
//
// It begins with a mark, then the size and the CRC-32 of its table of contents. The table has for each asset its kind, the
// length of its name, its size, its CRC-32 and its name; the assets follow in the same order. Numbers are little-endian.
#pragma once
#include "engine/data/files.h"
#include <cstdint>
#include <memory>
#include <unordered_map>

namespace engine {

enum class AssetKind : std::uint8_t { Sprite, Texture, Sheet, Sound, Bytes, Text, Template, Material, Scene };

struct Asset {
    AssetKind Kind;
    std::string Name; // with its folders, without an ending: "UI/scenes/GachaUI"
    std::string Bytes;
};

class PackageError : public std::exception {
  public:
    explicit PackageError(std::string text) : text(std::move(text)) {}
    const char* what() const noexcept override { return text.c_str(); }

  private:
    std::string text;
};

class Package {
  public:
    static std::string Write(const std::vector<Asset>& assets);   // the file's bytes
    static std::shared_ptr<const Package> Open(std::string path); // throws, as Read does, where it is damaged
    bool Contains(std::string_view name) const;                   // here and below: with its folders or without, letter by letter
    std::optional<std::string> Read(AssetKind kind, std::string_view name) const; // none: it has no such asset. From any thread
    std::vector<std::string> Scenes() const;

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
    std::unordered_multimap<std::string_view, const Entry*> byName; // without folders
};

} // namespace engine
