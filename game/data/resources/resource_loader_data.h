// What to load, and where it comes from.
#pragma once
#include "engine/data/package.h"
#include <optional>
#include <string>

namespace game {
using namespace engine;

// An asset is built in, inside a content package, or a loose downloaded file.
enum class ResourcesFrom { INTERNAL = 1, ASSETBUNDLE = 2, DOWNLOAD = 4 };
const struct EnumName* NamesOf(ResourcesFrom);

class ResourceLoaderData {
  public:
    ResourceLoaderData() = default;

    ResourceLoaderData(std::string path, std::optional<AssetKind> type, std::string name, ResourcesFrom from, bool isEncrypted)
        : ResourcePath(std::move(path)), ResourceType(type), ResourceName(std::move(name)), LoadFrom(from), IsEncrypted(isEncrypted) {}

    static ResourceLoaderData From(std::string path, std::optional<AssetKind> type, ResourcesFrom from, bool isEncrypted = false);
    // Describes a built-in screen.
    static ResourceLoaderData UI(std::string uiName);
    // Describes a story's scene, which has a content package of its own.
    static ResourceLoaderData ScenarioScene(std::string sceneName);

    std::string GetAssetBundlePath() const { return GetAssetBundlePath(ResourcePath); }

    static std::string GetAssetBundlePath(const std::string& path);
    std::string GetResourcNameInAssetBundle() const;

    bool IsLoadFromAssetBundle() const { return LoadFrom == ResourcesFrom::ASSETBUNDLE; }

    bool IsLoadFromInternal() const { return LoadFrom == ResourcesFrom::INTERNAL; }

    bool IsLoadFromFile() const { return LoadFrom == ResourcesFrom::DOWNLOAD; }

    std::string ResourcePath;
    // Without a kind, whatever is at the path is loaded.
    std::optional<AssetKind> ResourceType;
    // This names a scene, or a sprite of a sheet.
    std::string ResourceName;
    ResourcesFrom LoadFrom = ResourcesFrom::INTERNAL;
    bool IsEncrypted = false;
};

} // namespace game
