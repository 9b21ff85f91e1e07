// Finds pictures by their path, built in or in a loaded package. A picture is cached for as long as a sprite of it lives.
//
// A picture may have a sheet beside it, which is a text with a line for each sprite: its name, its rectangle in pixels from the lower
// left corner, and its nine-slice border (left, right, top, bottom). "." is the picture as a whole, and may also state how many pixels
// there are in a canvas unit:
//   star 0 0 64 64
//   . 0 0 128 64 12 12 12 12 2
#pragma once
#include "engine/core/stage.h"
#include "engine/data/package.h"
#include "engine/render/sprite.h"
#include <unordered_map>

namespace engine {

class Pictures : public Singleton<Pictures> {
  public:
    // Returns the picture at a path such as "UI/common/panel", or a sheet's "UI/common/icons/star". A missing one gives a placeholder.
    static Sprite Find(const std::string& path);
    // Returns the same picture as Find, but throws PictureError if its origin does not have it.
    static Sprite Open(const std::string& path, AssetOrigin origin = AssetOrigin::Any);
    // Works like Open, but decodes on a worker, so that a large picture delays no frame.
    static Async<Sprite> Load(std::string path, AssetOrigin origin = AssetOrigin::Any);
    // Returns the sprite's alpha at this point, from 0 to 1. (0, 0) is its lower left corner, and (1, 1) its upper right.
    static float AlphaAt(const Sprite& sprite, Vec2 point);
    // Returns the paths of all sprites at a path: those of a sheet, a single picture, or the pictures of a folder.
    static std::vector<std::string> List(const std::string& path, AssetOrigin origin = AssetOrigin::Any);

    // While it is set, Find prefers a loaded package's picture to a built-in one. It is set while a package's layout is read.
    bool prefersPackages = false;
    // Makes workers decode the pictures of a layout before they are drawn. A run that draws hardly any frame switches it off.
    bool decodesAhead = true;

  private:
    Sprite Read(const std::string& path, AssetOrigin origin);
    // Returns the whole picture, without the settings of its sheet, or null if there is no such picture.
    Sprite ReadWhole(const std::string& file, AssetOrigin origin);
    // These return null if the sprite, or the whole picture, is not in the cache.
    Sprite FindSprite(const std::string& path, AssetOrigin origin) const;
    Sprite FindWhole(const std::string& file, AssetOrigin origin) const;
    Sprite CacheWhole(const std::string& file, AssetOrigin origin, Pixels pixels);
    void CacheRegion(const std::string& file, AssetOrigin origin, const std::shared_ptr<struct Region>& region);
    Sprite MakePlaceholder(const std::string& path);

    std::unordered_map<std::string, std::weak_ptr<const Picture>> sprites;
    // Maps a file to its pixels, which all sprites of a sheet share.
    std::unordered_map<std::string, std::weak_ptr<struct Region>> regions;
    std::unordered_map<std::string, Sprite> placeholders;
    std::unordered_map<unsigned, Sprite> placeholderTiles;
};

} // namespace engine
