// The downloaded content packages. What has been loaded from one lives on, unloaded or not, for as long as somebody has it.
#pragma once
#include "engine/core/async.h"
#include "engine/render/sprite.h"
#include <stdexcept>
#include <string>

namespace game {
using namespace engine;

class AssetBundleServiceException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

class NotFoundAssetBundleException : public AssetBundleServiceException { // or a damaged one
  public:
    NotFoundAssetBundleException(const std::string& folder, const std::string& assetBundleName);
};

class NotFoundAssetInAssetBundleException : public AssetBundleServiceException {
  public:
    NotFoundAssetInAssetBundleException(const std::string& assetName, const std::string& assetBundleName)
        : AssetBundleServiceException("Not found [" + assetName + "] in [" + assetBundleName + "].") {}
};

class AssetBundleManager {
  public:
    static Async<> LoadAssetBundle(std::string assetBundleName); // and what it needs, before it; throws NotFoundAssetBundleException
    static Async<std::string> LoadScenePath(std::string assetBundleName, std::string sceneName); // for Scenes::Load; none: ""
    static std::string LoadScenePathSync(const std::string& assetBundleName, const std::string& sceneName); // stops the frame
    // Both return all sprites of a sheet in a package; none when the package or the sheet is missing.
    static Async<std::vector<Sprite>> LoadAssets(std::string assetBundleName, std::string assetName);
    static std::vector<Sprite> LoadAssetsSync(const std::string& assetBundleName, const std::string& assetName);
    static void Unload(const std::string& assetBundleName); // and what it needs
    static void UnloadAll();
};

} // namespace game
