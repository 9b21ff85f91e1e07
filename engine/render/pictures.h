// Pictures by their path, built in or from a loaded package. None is read twice while a sprite of it lives, and none lives
// longer than its sprites.
//
// A picture may have a sheet beside it, a text with a line for each sprite: its name, its rectangle in pixels from the lower
// left corner, and the border that keeps its size (left, right, top, bottom). "." is the picture as a whole:
//   star 0 0 64 64
//   . 0 0 128 64 12 12 12 12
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
    // Returns the paths of all sprites at a path: those of a sheet, a single picture, or the pictures of a folder.
    static std::vector<std::string> List(const std::string& path, AssetOrigin origin = AssetOrigin::Any);

    // While it is set, Find takes a loaded package's picture before a built-in one. A package's layout is read so.
    bool PrefersPackages = false;

  private:
    Sprite Read(const std::string& path, AssetOrigin origin);
    // Returns the whole picture, without the settings of its sheet, or null if there is no such picture.
    Sprite Whole(const std::string& file, AssetOrigin origin);
    Sprite Decoded(const std::string& file, AssetOrigin origin) const;
    Sprite Keep(const std::string& file, AssetOrigin origin, Pixels pixels);
    Sprite Placeholder(const std::string& path);
    Sprite Known(const std::string& path, AssetOrigin origin) const;
    std::unordered_map<std::string, std::weak_ptr<const Picture>> known;
    // Maps a file to its decoded pixels, which all sprites of a sheet share.
    std::unordered_map<std::string, std::weak_ptr<struct Region>> decoded;
    std::unordered_map<std::string, Sprite> placeholders;
    std::unordered_map<unsigned, Sprite> placeholderTiles;
};

} // namespace engine
