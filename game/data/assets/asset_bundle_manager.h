// The downloaded content packages. What has been loaded from one lives on, unloaded or not, for as long as somebody has it.
#pragma once
#include "game/data/assets/virtual_resource_loader.h"

namespace game {

class AssetBundleServiceException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};
class NotFoundAssetBundleException : public AssetBundleServiceException { // or a damaged one
  public:
    explicit NotFoundAssetBundleException(const std::string& assetBundleName);
};

class AssetBundleManager {
  public:
    // Each loads the package if need be, and what it needs before it. "Sync" stops the frame until it is there.
    static Async<> LoadAssetBundle(std::string assetBundleName); // throws NotFoundAssetBundleException
    static Async<LoadedAsset> Load(std::string assetBundleName, std::string assetName,
                                   std::optional<AssetKind> type); // none: no such asset
    static LoadedAsset LoadSync(const std::string& assetBundleName, const std::string& assetName, std::optional<AssetKind> type);
    static Async<std::string> LoadScenePath(std::string assetBundleName, std::string sceneName); // for Scenes::Load; none: ""
    static std::string LoadScenePathSync(const std::string& assetBundleName, const std::string& sceneName);

    static void Unload(const std::string& assetBundleName); // and what it needs
    static void UnloadAll();
};

} // namespace game
