#include "game/data/assets/asset_bundle_manager.h"
#include "engine/data/packages.h"
#include "engine/render/pictures.h"

namespace game {

NotFoundAssetBundleException::NotFoundAssetBundleException(const std::string& folder, const std::string& assetBundleName)
    : AssetBundleServiceException(folder + "/" + assetBundleName + " Not found!!") {}

Async<> AssetBundleManager::LoadAssetBundle(std::string assetBundleName) {
    if (!co_await Packages::Load(assetBundleName)) throw NotFoundAssetBundleException(Packages::Folder(), assetBundleName);
}

static std::string PathOf(const Packages::Opened& package, const std::string& sceneName) {
    if (package)
        for (const std::string& path : package->Scenes())
            if (path.substr(path.rfind('/') + 1) == sceneName) return path;
    return "";
}

Async<std::string> AssetBundleManager::LoadScenePath(std::string assetBundleName, std::string sceneName) {
    co_return PathOf(co_await Packages::Load(assetBundleName), sceneName);
}

std::string AssetBundleManager::LoadScenePathSync(const std::string& assetBundleName, const std::string& sceneName) {
    return PathOf(Packages::LoadNow(assetBundleName), sceneName);
}

Async<std::vector<Sprite>> AssetBundleManager::LoadAssets(std::string assetBundleName, std::string assetName) {
    co_await Packages::Load(assetBundleName);
    co_return LoadAssetsSync(assetBundleName, assetName);
}

std::vector<Sprite> AssetBundleManager::LoadAssetsSync(const std::string& assetBundleName, const std::string& assetName) {
    if (!Packages::LoadNow(assetBundleName)) return {};
    std::vector<Sprite> sprites;
    for (const std::string& path : Pictures::List(assetBundleName + "/" + assetName, AssetOrigin::Package))
        sprites.push_back(Pictures::Open(path, AssetOrigin::Package));
    return sprites;
}

void AssetBundleManager::Unload(const std::string& assetBundleName) { Packages::Unload(assetBundleName); }

void AssetBundleManager::UnloadAll() { Packages::UnloadAll(); }

} // namespace game
