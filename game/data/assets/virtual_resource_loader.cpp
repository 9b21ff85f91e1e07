/*
 * Loads assets and scenes through one loader class without fields. The asynchronous asset loads
 * first bring a package into the cache, hold it with a local handle and only then work out kind
 * and path; the synchronous ones do the same within the call, without a handle. Single assets end
 * in Load, except pictures in LoadAsync, which are awaited from Pictures. Failures of the engine
 * are turned into ResourceLoadException on the way out.
 */
#include "game/data/assets/virtual_resource_loader.h"
#include "engine/data/cipher.h"
#include "engine/data/packages.h"
#include "engine/render/pictures.h"
#include "engine/scene/scenes.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/common/base_path.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/resource_key.h"

namespace game {

// A scene with a higher UI id is loaded on top of the others.
constexpr int LastReplacingUiId = 10000;

// Keeps the cause in the text: path "a/b" and cause "x" give "The loaded object is null. (a/b:
// x)". The error code is the default, -10.
static ResourceLoadException ObjectNull(const std::string& path, const std::exception& cause) {
    return ResourceLoadException(Format("{0} ({1}: {2})", ResourceLoadException::LOADED_OBJECT_NULL_ERROR_MSG, path, cause.what()));
}

// Passes the code -20 explicitly, as the default of the exception would report a failed scene as a
// failed asset (-10).
static ResourceLoadException SceneInvalid(const std::string& cause) {
    return ResourceLoadException(Format("{0} ({1})", ResourceLoadException::LOADED_SCENE_INVALID_ERROR_MSG, cause),
                                 ResourceLoadException::LOADED_SCENE_INVALID);
}

// Called before a package is touched. LoadSync leaves this check out, which makes it the one way
// to LoadFile.
static void RefuseLooseFile(const ResourceLoaderData& data) {
    if (!data.IsLoadFromAssetBundle() && !data.IsLoadFromInternal()) throw ResourceLoadException("Load from file is not implements.");
}

// Whatever is not from a package counts as built in, a loose file too. Load therefore branches off
// to LoadFile before it asks for the origin.
static AssetOrigin OriginOf(const ResourceLoaderData& data) {
    return data.IsLoadFromAssetBundle() ? AssetOrigin::Package : AssetOrigin::BuiltIn;
}

// A sprite of a sheet is addressed like a file in a folder.
static std::string PathOf(const ResourceLoaderData& data) {
    // Path "UI/sheet" and name "a" give "UI/sheet/a"; an empty name leaves "UI/sheet".
    return data.ResourceName.empty() ? data.ResourcePath : data.ResourcePath + "/" + data.ResourceName;
}

// A requested type wins. Otherwise the kinds are tried by reading the asset, and the first that
// answers is taken, so the order of the list decides when several would fit. Text is returned
// without a test: an asset that does not exist gets this far and fails only when it is opened. A
// caller that knows the kind saves up to four reads.
static AssetKind KindOf(const ResourceLoaderData& data) {
    if (data.ResourceType) return *data.ResourceType;
    std::string path = PathOf(data);
    for (AssetKind kind : {AssetKind::Template, AssetKind::Sprite, AssetKind::Sound, AssetKind::Bytes})
        if (ReadAsset(kind, path)) return kind;
    return AssetKind::Text;
}

// The result is a sprite, whatever type was requested. The key is read at the moment of the call,
// so the server must have sent it before.
static Sprite Decipher(std::string_view secret, const std::string& name) {
    const ResourceKey& key = ResourceKey::Instance();
    return Sprite::Of(ReadPicture(Cipher(key.KEY, key.IV).Decrypt(secret)), name);
}

static LoadedAsset LoadFile(const ResourceLoaderData& data) {
    // The renamed path is used for the lookup and also becomes the name of the sprite.
    std::string name = Replaced(data.ResourcePath, "system_bgms", "system_bgm");
    // A name that cannot be joined to the folder is treated like a missing file. The message then
    // shows the name, as there is no full path.
    std::optional<std::string> path = JoinSafely(BasePath::ResourcesPath(), name);
    std::optional<std::string> bytes = path ? ReadFile(*path) : std::nullopt;
    if (!bytes) throw ResourceLoadException("Not found " + path.value_or(name));
    if (!data.IsEncrypted) throw ResourceLoadException(*path); // Of loose files, only encrypted pictures can be loaded.
    return Decipher(*bytes, name);
}

// Splits one request into one for each asset found. The copies keep the origin and the other
// settings and differ in type and name only. If nothing is found, the list is empty and no error
// is thrown.
static std::vector<ResourceLoaderData> AllAt(const ResourceLoaderData& data) {
    AssetKind kind = data.ResourceType.value_or(AssetKind::Sprite);
    bool isPicture = kind == AssetKind::Sprite || kind == AssetKind::Texture;
    std::vector<ResourceLoaderData> all;
    for (const std::string& path :
         isPicture ? Pictures::List(data.ResourcePath, OriginOf(data)) : ListAssets(kind, data.ResourcePath, OriginOf(data))) {
        ResourceLoaderData& one = all.emplace_back(data);
        one.ResourceType = kind;
        // For "UI/icons", of 8 characters, the path "UI/icons/a" gives substr(9), which is "a";
        // PathOf joins them again later. A path equal to the requested one needs its own case,
        // since substr(9) on 8 characters throws std::out_of_range.
        one.ResourceName = path == data.ResourcePath ? "" : path.substr(data.ResourcePath.size() + 1);
    }
    return all;
}

class TemporaryResourceLoader : public IVirtualResourceLoader {
  public:
    // Takes the data by value, because a reference could dangle once the coroutine is suspended.
    Async<LoadedAsset> LoadAsync(ResourceLoaderData data) override {
        RefuseLooseFile(data);
        if (data.IsLoadFromAssetBundle()) co_await Packages::Load(data.GetAssetBundlePath());
        else co_await NextFrame();
        // The handle lives until the coroutine ends, so it spans the wait for the picture below.
        // It is taken after the package is loaded and before KindOf, which may have to read from
        // the package.
        auto package = Packages::Retain(data.GetAssetBundlePath());
        AssetKind kind = KindOf(data);
        if (kind != AssetKind::Sprite && kind != AssetKind::Texture) co_return Load(data);
        try {
            co_return co_await Pictures::Load(PathOf(data), OriginOf(data));
        } catch (const PictureError& error) {
            throw ObjectNull(data.ResourcePath, error);
        }
    }

    // Has no frame to wait for and no check for loose files: those pass straight on to Load.
    LoadedAsset LoadSync(const ResourceLoaderData& data) override {
        if (data.IsLoadFromAssetBundle()) Packages::LoadNow(data.GetAssetBundlePath());
        return Load(data);
    }

    Async<std::vector<LoadedAsset>> LoadAllAsync(ResourceLoaderData data) override {
        RefuseLooseFile(data);
        if (data.IsLoadFromAssetBundle()) co_await Packages::Load(data.GetAssetBundlePath());
        else co_await NextFrame();
        // This handle covers the whole loop. The one that LoadAsync takes for the first asset is
        // gone when that call returns.
        auto package = Packages::Retain(data.GetAssetBundlePath());
        std::vector<LoadedAsset> assets;
        // The order of AllAt is kept. If one asset fails, the exception ends the loop and those
        // already loaded are dropped.
        for (const ResourceLoaderData& one : AllAt(data)) {
            // The first load decodes a sheet on a worker; its other sprites share those pixels.
            if (assets.empty()) assets.push_back(co_await LoadAsync(one));
            else assets.push_back(Load(one));
        }
        co_return assets;
    }

    std::vector<LoadedAsset> LoadAllSync(const ResourceLoaderData& data) override {
        RefuseLooseFile(data);
        if (data.IsLoadFromAssetBundle()) Packages::LoadNow(data.GetAssetBundlePath());
        std::vector<LoadedAsset> assets;
        for (const ResourceLoaderData& one : AllAt(data)) assets.push_back(Load(one));
        return assets;
    }

    Async<> LoadAssetBundleFileAsync(std::string bundleName) override {
        try {
            // The name is a parameter by value, so it is still there for the message after the
            // wait.
            co_await AssetBundleManager::LoadAssetBundle(bundleName);
        } catch (const NotFoundAssetBundleException& error) {
            throw ObjectNull(bundleName, error);
        }
    }

    Async<> LoadSceneAsync(ResourceLoaderData data, int uiId, bool bUseAssetbundle) override {
        std::string path = data.ResourceName;
        // From a package, the scene's path is looked up by package and name; otherwise the name is
        // the path itself. An empty result of either ends in SceneInvalid.
        if (bUseAssetbundle) path = co_await AssetBundleManager::LoadScenePath(data.ResourcePath, data.ResourceName);
        if (path.empty()) throw SceneInvalid(data.ResourceName);
        auto package = Packages::Retain(data.ResourcePath);
        try {
            // The limit itself still replaces: UI id 10000 loads alone, 10001 on top.
            co_await Scenes::Load(path, uiId > LastReplacingUiId ? Loading::OnTop : Loading::Alone,
                                  bUseAssetbundle ? AssetOrigin::Package : AssetOrigin::BuiltIn);
        } catch (const SceneMissing& error) {
            throw SceneInvalid(error.what());
        }
    }

  private:
    // The try covers the whole body, and its handlers can still use data. ResourceLoadException
    // must be caught first: it derives from std::exception, so the general handler would otherwise
    // take it and wrap its text a second time.
    static LoadedAsset Load(const ResourceLoaderData& data) try {
        if (!data.IsLoadFromAssetBundle() && !data.IsLoadFromInternal()) return LoadFile(data);
        if (!data.IsEncrypted) return LoadedAsset::Open(PathOf(data), KindOf(data), OriginOf(data));
        // An encrypted asset is read as raw bytes, whatever its type, and by ResourcePath alone,
        // without the ResourceName. Open returns a string for Bytes, so the std::get below finds
        // one.
        LoadedAsset secret = LoadedAsset::Open(data.ResourcePath, AssetKind::Bytes, OriginOf(data));
        return Decipher(std::get<std::string>(secret), data.ResourcePath);
    } catch (const ResourceLoadException& error) {
        if (data.IsLoadFromFile()) throw; // It names the file already.
        // Adds the path, which the messages of LoadedAsset::Open lack. The new exception has the
        // default code again.
        throw ResourceLoadException(Format("{0} ({1})", error.what(), data.ResourcePath));
    } catch (const std::exception& error) {
        throw ObjectNull(data.ResourcePath, error);
    }
};

// The caller owns the new loader and sees only the interface, so another class can take its place
// here without a change elsewhere.
std::unique_ptr<IVirtualResourceLoader> IVirtualResourceLoader::Create() { return std::make_unique<TemporaryResourceLoader>(); }

} // namespace game
