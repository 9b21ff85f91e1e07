// Where an asset is that the tables name by a number.
#pragma once
#include "game/data/resources/resource_loader_data.h"

namespace game {

class CResourceData {
  public:
    long Index = -1;
    std::string Path; // its folder
    std::string ResFileName;
    std::string ResFileExtension; // without the dot
    std::string SpriteName; // in a sheet; "": the whole asset
    ResourcesFrom From = ResourcesFrom::INTERNAL;

    std::string ResourceFullPath() const { return Path + "/" + ResFileName; }

    std::string ResourceFullPathWithExtension() const { return ResourceFullPath() + "." + ResFileExtension; }

    std::string GetFullPathByFrom() const; // a loose file has its extension
    std::string PoolKey() const; // under which the asset service keeps it
    std::string GetMoviePath() const; // below the data folder

    std::string ToDownlodTag() const { return "resources/id/" + std::to_string(Index); }

    bool IsTexture() const;
    bool IsSound() const;

    bool IsMovie() const { return ResFileExtension == "mp4"; }

    bool IsEncrypted() const { return ResFileExtension == "bytes"; }

    bool IsPacker() const { return !SpriteName.empty() && IsTexture(); } // one sprite of a sheet

    std::optional<AssetKind> ResourceType() const; // none: any

    bool IsLoadFromAssetBundle() const { return From == ResourcesFrom::ASSETBUNDLE; }

    bool IsLoadFromFile() const { return From == ResourcesFrom::DOWNLOAD; }

    CResourceData ToMaskImage() const;
    static CResourceData CreateWithUIPacker(std::string uiPackerPath, std::string spriteName, bool isLoadFromResourcesFolder);
    static CResourceData CreateTexture2dDataByPath(std::string texturePath, bool isLoadFromResourcesFolder);
    static CResourceData FromPrefabPath(std::string prefabPath, bool isLoadFromResourcesFolder);
};

} // namespace game
