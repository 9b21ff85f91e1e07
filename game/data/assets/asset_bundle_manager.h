// The game's way to the content packages: AssetBundleService, with an empty result in place of its "not found" failures.
// An asset that has been loaded lives on for as long as somebody holds it, even if its package is unloaded.
#pragma once
#include "engine/core/async.h"
#include "game/data/assets/asset_bundle_exceptions.h"
#include "game/data/assets/loaded_asset.h"

namespace game {

class AssetBundleManager {
  public:
    // Loads the package after its dependencies. This is the one operation that throws NotFoundAssetBundleException.
    static Async<> LoadAssetBundle(std::string assetBundleName);
    static Async<LoadedAsset> Load(std::string assetBundleName, std::string assetName, AssetKind kind);
    static LoadedAsset LoadSync(const std::string& assetBundleName, const std::string& assetName, AssetKind kind);
    // Both return all sprites of a sheet.
    static Async<std::vector<Sprite>> LoadAssets(std::string assetBundleName, std::string assetName);
    static std::vector<Sprite> LoadAssetsSync(const std::string& assetBundleName, const std::string& assetName);
    // Both return the path that Scenes::Load takes.
    static Async<std::string> LoadScenePath(std::string assetBundleName, std::string sceneName);
    static std::string LoadScenePathSync(const std::string& assetBundleName, const std::string& sceneName);
    // Unloads the package and its dependencies.
    static void Unload(const std::string& assetBundleName);
    static void UnloadAll();
};

} // namespace game
