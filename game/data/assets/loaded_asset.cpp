/*
 * Turns a path and a kind into a LoadedAsset. Pictures and templates go to their own loaders;
 * other kinds are read as bytes first, which then become a sound or are returned as they are.
 */
#include "game/data/assets/loaded_asset.h"
#include "engine/data/packages.h"
#include "engine/render/pictures.h"
#include "game/data/assets/resource_load_exception.h"

namespace game {

LoadedAsset LoadedAsset::Open(const std::string& path, AssetKind kind, AssetOrigin origin) {
    if (kind == AssetKind::Sprite || kind == AssetKind::Texture) return Pictures::Open(path, origin);
    if (kind == AssetKind::Template || kind == AssetKind::Scene) return Template::Load(path, origin);
    std::optional<std::string> bytes = ReadAsset(kind, path, origin);
    if (!bytes) throw ResourceLoadException(ResourceLoadException::LOADED_OBJECT_NULL_ERROR_MSG);
    // Text and Bytes both end as a std::string, so the result no longer tells which of the two was
    // requested.
    if (kind != AssetKind::Sound) return *std::move(bytes);
    Sound sound = Sound::Read(std::make_shared<std::string>(*std::move(bytes)), path);
    if (!sound) throw ResourceLoadException("no sound can be read from it");
    return sound;
}

} // namespace game
