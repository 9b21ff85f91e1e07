// Reads assets and scene paths out of the downloaded content packages. The package cache and the dependencies are engine::Packages'.
#pragma once
#include "engine/core/async.h"
#include "game/data/assets/asset_bundle_exceptions.h"
#include "game/data/assets/loaded_asset.h"

namespace game {

struct AssetBundleServiceConfig {
    static constexpr const char* ASSET_BUNDLE_INFO_FILE_NAME = "assetbundles_info.json";
    // The folder of the package files.
    std::string assetbundlePathInLocal;
    // Also the name of the manifest package.
    std::string platform;
};

// Describes one package file, and how it compares with an earlier list of files.
struct AssetBundleFileInfo {
    enum class State { NEW, UPDATED, NOT_UPDATED };
    long CRC = 0;
    std::string Filename;
    long Size = 0;
    State FileState = State::NEW;
};

// Each load reads the package's dependencies first. It throws NotFoundAssetBundleException for a missing package, and
// NotFoundAssetInAssetBundleException for an asset or scene that the package does not hold.
class AssetBundleService {
  public:
    static AssetBundleServiceConfig GetConfig();

    static Async<> LoadAssetBundle(std::string assetBundleName);
    static Async<LoadedAsset> Load(std::string assetBundleName, std::string assetName, AssetKind kind);
    static LoadedAsset LoadSync(const std::string& assetBundleName, const std::string& assetName, AssetKind kind);
    // Both return all sprites of a sheet.
    static Async<std::vector<Sprite>> LoadSubAssets(std::string assetBundleName, std::string assetName);
    static std::vector<Sprite> LoadSubAssetsSync(const std::string& assetBundleName, const std::string& assetName);
    // Both return the path that Scenes::Load takes. The scene's name is case-sensitive.
    static Async<std::string> LoadScenePath(std::string assetBundleName, std::string sceneName);
    static std::string LoadScenPathSync(const std::string& assetBundleName, const std::string& sceneName);

    // Unloads the package and its dependencies.
    static void UnloadAssetBundle(const std::string& assetBundleName);
    static void UnloadAllAssetBundles();
};

} // namespace game
