// What to load, and where it comes from.
#pragma once
#include "engine/data/package.h"
#include <optional>
#include <string>

namespace game {
using namespace engine;

enum class ResourcesFrom { INTERNAL = 1, ASSETBUNDLE = 2, DOWNLOAD = 4 }; // built in, in a content package, a loose file
const struct EnumName* NamesOf(ResourcesFrom);

class ResourceLoaderData {
  public:
    ResourceLoaderData() = default;

    ResourceLoaderData(std::string path, std::optional<AssetKind> type, std::string name, ResourcesFrom from, bool isEncrypted)
        : ResourcePath(std::move(path)), ResourceType(type), ResourceName(std::move(name)), LoadFrom(from), IsEncrypted(isEncrypted) {}

    static ResourceLoaderData From(std::string path, std::optional<AssetKind> type, ResourcesFrom from, bool isEncrypted = false);
    static ResourceLoaderData UI(std::string uiName); // built in
    static ResourceLoaderData ScenarioScene(std::string sceneName); // in its own content package

    std::string GetAssetBundlePath() const { return GetAssetBundlePath(ResourcePath); }

    static std::string GetAssetBundlePath(const std::string& path);
    std::string GetResourcNameInAssetBundle() const;

    bool IsLoadFromAssetBundle() const { return LoadFrom == ResourcesFrom::ASSETBUNDLE; }

    bool IsLoadFromInternal() const { return LoadFrom == ResourcesFrom::INTERNAL; }

    bool IsLoadFromFile() const { return LoadFrom == ResourcesFrom::DOWNLOAD; }

    std::string ResourcePath;
    std::optional<AssetKind> ResourceType; // none: any
    std::string ResourceName; // of a scene, or of a sprite in its sheet
    ResourcesFrom LoadFrom = ResourcesFrom::INTERNAL;
    bool IsEncrypted = false;
};

} // namespace game
