/*
 * Passes each call on to AssetBundleService, and turns its failures into a default-constructed
 * result by way of two helpers, one for coroutines and one for plain functions. LoadAssetBundle
 * goes around the helpers, so its failure reaches the caller.
 */
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/asset_bundle_service.h"

namespace game {

// The co_await has to stand inside the try, because the failure of a coroutine shows when it is
// awaited. Catching the base class covers a missing package as well as a missing asset, while
// other exceptions pass through.
template <class T> static Async<T> EmptyIfNotFound(Async<T> load) {
    try {
        co_return co_await load;
    } catch (const AssetBundleServiceException&) {
        co_return T();
    }
}

// Takes the function and its arguments separately, so that the call itself runs inside the try.
// The type_identity_t keeps the arguments out of the deduction: A comes from the function's
// signature alone, and its reference parameters stay references.
template <class T, class... A> static T EmptyIfNotFound(T (*load)(A...), std::type_identity_t<A>... arguments) {
    try {
        return load(arguments...);
    } catch (const AssetBundleServiceException&) {
        return T();
    }
}

Async<> AssetBundleManager::LoadAssetBundle(std::string assetBundleName) { return AssetBundleService::LoadAssetBundle(assetBundleName); }

Async<LoadedAsset> AssetBundleManager::Load(std::string assetBundleName, std::string assetName, AssetKind kind) {
    return EmptyIfNotFound(AssetBundleService::Load(assetBundleName, assetName, kind));
}

LoadedAsset AssetBundleManager::LoadSync(const std::string& assetBundleName, const std::string& assetName, AssetKind kind) {
    return EmptyIfNotFound(AssetBundleService::LoadSync, assetBundleName, assetName, kind);
}

Async<std::vector<Sprite>> AssetBundleManager::LoadAssets(std::string assetBundleName, std::string assetName) {
    return EmptyIfNotFound(AssetBundleService::LoadSubAssets(assetBundleName, assetName));
}

std::vector<Sprite> AssetBundleManager::LoadAssetsSync(const std::string& assetBundleName, const std::string& assetName) {
    return EmptyIfNotFound(AssetBundleService::LoadSubAssetsSync, assetBundleName, assetName);
}

Async<std::string> AssetBundleManager::LoadScenePath(std::string assetBundleName, std::string sceneName) {
    return EmptyIfNotFound(AssetBundleService::LoadScenePath(assetBundleName, sceneName));
}

std::string AssetBundleManager::LoadScenePathSync(const std::string& assetBundleName, const std::string& sceneName) {
    return EmptyIfNotFound(AssetBundleService::LoadScenPathSync, assetBundleName, sceneName);
}

void AssetBundleManager::Unload(const std::string& assetBundleName) { AssetBundleService::UnloadAssetBundle(assetBundleName); }

void AssetBundleManager::UnloadAll() { AssetBundleService::UnloadAllAssetBundles(); }

} // namespace game
