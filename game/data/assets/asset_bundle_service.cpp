/*
 * Finds assets and scenes in packages by the last part of their paths. Each load gets the package
 * from Packages, lets Require reject a null one, and then searches the names that the package
 * lists. The asynchronous loads wait for the package first, and most then use the same lookup as
 * the synchronous ones. Single sprites and textures loaded asynchronously, and whole sheets, are
 * read through Pictures; the rest is opened by LoadedAsset.
 */
#include "game/data/assets/asset_bundle_service.h"
#include "engine/data/manifest.h"
#include "engine/data/packages.h"
#include "engine/data/words.h"
#include "engine/render/pictures.h"

namespace game {

// Hands the package back, so that a caller can check and use it in one expression.
static Packages::Opened Require(Packages::Opened package, const std::string& assetBundleName) {
    if (!package) throw NotFoundAssetBundleException(Packages::Folder(), assetBundleName);
    return package;
}

static Packages::Opened LoadAssetBundleSync(const std::string& assetBundleName) {
    return Require(Packages::LoadNow(assetBundleName), assetBundleName);
}

// Without a slash, rfind gives npos, and npos + 1 wraps to 0, so the whole text is returned: "a/b"
// gives "b", and "b" stays "b".
static std::string LastPartOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }

// Loads the package if need be, and returns the whole path of its first asset of this name and kind.
static std::string AssetPath(const std::string& assetBundleName, const std::string& assetName, AssetKind kind) {
    Packages::Opened package = LoadAssetBundleSync(assetBundleName);
    // Textures are looked up among the names of the sprites.
    for (const std::string& path : package->Names(kind == AssetKind::Texture ? AssetKind::Sprite : kind)) {
        if (LastPartOf(path) != assetName) continue;
        // A package names its assets by their whole paths, or from its own folder on.
        bool isWhole = ToLower(path).starts_with(assetBundleName + "/");
        // In the package "ui/card", "UI/Card/x" is returned as it is, and "x" becomes "ui/card/x".
        // Only the path is lowered for the comparison, so the package name is expected in lower
        // case.
        return isWhole ? path : assetBundleName + "/" + path;
    }
    throw NotFoundAssetInAssetBundleException(assetName, assetBundleName);
}

static std::string ScenePath(const Packages::Opened& package, const std::string& assetBundleName, const std::string& sceneName) {
    for (const std::string& path : Require(package, assetBundleName)->Scenes())
        if (LastPartOf(path) == sceneName) return path;
    throw NotFoundAssetInAssetBundleException(sceneName, assetBundleName);
}

AssetBundleServiceConfig AssetBundleService::GetConfig() { return {Packages::Folder(), ManifestPackage}; }

Async<> AssetBundleService::LoadAssetBundle(std::string assetBundleName) {
    Require(co_await Packages::Load(assetBundleName), assetBundleName);
}

Async<LoadedAsset> AssetBundleService::Load(std::string assetBundleName, std::string assetName, AssetKind kind) {
    co_await LoadAssetBundle(assetBundleName);
    if (kind != AssetKind::Sprite && kind != AssetKind::Texture) co_return LoadSync(assetBundleName, assetName, kind);
    // This is held until the coroutine ends, so the package stays retained while the picture load
    // is suspended.
    auto package = Packages::Retain(assetBundleName);
    co_return co_await Pictures::Load(AssetPath(assetBundleName, assetName, kind), AssetOrigin::Package);
}

LoadedAsset AssetBundleService::LoadSync(const std::string& assetBundleName, const std::string& assetName, AssetKind kind) {
    return LoadedAsset::Open(AssetPath(assetBundleName, assetName, kind), kind, AssetOrigin::Package);
}

Async<std::vector<Sprite>> AssetBundleService::LoadSubAssets(std::string assetBundleName, std::string assetName) {
    co_await LoadAssetBundle(assetBundleName);
    co_return LoadSubAssetsSync(assetBundleName, assetName);
}

std::vector<Sprite> AssetBundleService::LoadSubAssetsSync(const std::string& assetBundleName, const std::string& assetName) {
    // The result is not needed here: the call makes sure that the package is loaded, and throws if
    // it is missing.
    LoadAssetBundleSync(assetBundleName);
    std::vector<Sprite> sprites;
    for (const std::string& path : Pictures::List(assetBundleName + "/" + assetName, AssetOrigin::Package))
        sprites.push_back(Pictures::Open(path, AssetOrigin::Package));
    // A missing sheet shows only as an empty list, so it is turned into the same failure as any
    // other missing asset.
    if (sprites.empty()) throw NotFoundAssetInAssetBundleException(assetName, assetBundleName);
    return sprites;
}

Async<std::string> AssetBundleService::LoadScenePath(std::string assetBundleName, std::string sceneName) {
    // The package may be null here, and ScenePath checks it.
    co_return ScenePath(co_await Packages::Load(assetBundleName), assetBundleName, sceneName);
}

std::string AssetBundleService::LoadScenPathSync(const std::string& assetBundleName, const std::string& sceneName) {
    return ScenePath(Packages::LoadNow(assetBundleName), assetBundleName, sceneName);
}

void AssetBundleService::UnloadAssetBundle(const std::string& assetBundleName) { Packages::Unload(assetBundleName); }

void AssetBundleService::UnloadAllAssetBundles() { Packages::UnloadAll(); }

} // namespace game
