// Where an asset is that the tables name by a number.
#pragma once
#include "game/data/resources/resource_loader_data.h"

namespace game {

class CResourceData {
  public:
    long Index = -1;
    // The folder.
    std::string Path;
    std::string ResFileName;
    // This has no dot.
    std::string ResFileExtension;
    // This names a sprite of a sheet. It is empty for a whole asset.
    std::string SpriteName;
    ResourcesFrom From = ResourcesFrom::INTERNAL;

    std::string ResourceFullPath() const { return Path + "/" + ResFileName; }

    std::string ResourceFullPathWithExtension() const { return ResourceFullPath() + "." + ResFileExtension; }

    // Returns the path that the loader takes: only that of a loose file has the extension.
    std::string GetFullPathByFrom() const;
    // Returns the key under which the asset service pools the asset.
    std::string PoolKey() const;
    // Returns the path relative to the data folder.
    std::string GetMoviePath() const;

    std::string ToDownlodTag() const { return "resources/id/" + std::to_string(Index); }

    bool IsTexture() const;
    bool IsSound() const;

    bool IsMovie() const { return ResFileExtension == "mp4"; }

    bool IsEncrypted() const { return ResFileExtension == "bytes"; }

    // Returns whether the record names one sprite of a sheet.
    bool IsPacker() const { return !SpriteName.empty() && IsTexture(); }

    // Returns the kind to request, or nothing if any will do.
    std::optional<AssetKind> ResourceType() const;

    bool IsLoadFromAssetBundle() const { return From == ResourcesFrom::ASSETBUNDLE; }

    bool IsLoadFromFile() const { return From == ResourcesFrom::DOWNLOAD; }

    CResourceData ToMaskImage() const;
    static CResourceData CreateWithUIPacker(std::string uiPackerPath, std::string spriteName, bool isLoadFromResourcesFolder);
    static CResourceData CreateTexture2dDataByPath(std::string texturePath, bool isLoadFromResourcesFolder);
    static CResourceData FromPrefabPath(std::string prefabPath, bool isLoadFromResourcesFolder);
};

} // namespace game
