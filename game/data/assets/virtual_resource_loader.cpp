#include "game/data/assets/virtual_resource_loader.h"
#include "engine/data/cipher.h"
#include "engine/data/packages.h"
#include "engine/render/pictures.h"
#include "engine/scene/scenes.h"
#include "game/common/base_path.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/resource_key.h"

namespace game {

static std::string Need(std::optional<std::string> bytes) {
    if (!bytes) throw ResourceLoadException("The loaded object is null.");
    return *std::move(bytes);
}

static AssetOrigin OriginOf(const ResourceLoaderData& data) {
    return data.IsLoadFromAssetBundle() ? AssetOrigin::Package : AssetOrigin::BuiltIn;
}

static LoadedAsset Open(const std::string& path, AssetKind type, AssetOrigin origin) {
    switch (type) {
        case AssetKind::Sprite:
        case AssetKind::Texture: return Pictures::Open(path, origin);
        case AssetKind::Template:
        case AssetKind::Scene: return Template::Load(path, origin);
        case AssetKind::Sound: {
            Sound sound = Sound::Read(std::make_shared<std::string>(Need(ReadAsset(type, path, origin))), path);
            return sound ? LoadedAsset(sound) : throw ResourceLoadException("no sound can be read from it");
        }
        default: return Need(ReadAsset(type, path, origin));
    }
}

static std::string PathOf(const ResourceLoaderData& data) { // a sheet is a folder of sprites
    return data.ResourceName.empty() ? data.ResourcePath : data.ResourcePath + "/" + data.ResourceName;
}

static AssetKind KindOf(const ResourceLoaderData& data) {
    if (data.ResourceType) return *data.ResourceType;
    std::string path = PathOf(data);
    for (AssetKind kind : {AssetKind::Template, AssetKind::Sprite, AssetKind::Sound, AssetKind::Bytes})
        if (ReadAsset(kind, path)) return kind;
    return AssetKind::Text;
}

static Sprite Decipher(std::string_view secret, const std::string& name) {
    const ResourceKey& key = ResourceKey::Instance();
    return Sprite::Of(ReadPicture(Cipher(key.KEY, key.IV).Decrypt(secret)), name);
}

static LoadedAsset LoadFile(const ResourceLoaderData& data) {
    std::string name = data.ResourcePath;
    if (size_t at = name.find("system_bgms"); at != name.npos) name.erase(at + std::string_view("system_bgm").size(), 1);
    std::optional<std::string> path = JoinSafely(BasePath::ResourcesPath(), name), bytes = path ? ReadFile(*path) : std::nullopt;
    if (!bytes) throw ResourceLoadException("Not found");
    if (!data.IsEncrypted) throw ResourceLoadException("of loose files only enciphered pictures are loaded");
    return Decipher(*bytes, name);
}

static std::vector<ResourceLoaderData> AllAt(const ResourceLoaderData& data) {
    if (data.IsLoadFromFile()) throw ResourceLoadException("Load from file is not implements.");
    AssetKind kind = data.ResourceType.value_or(AssetKind::Sprite);
    bool isPicture = kind == AssetKind::Sprite || kind == AssetKind::Texture;
    std::vector<ResourceLoaderData> all;
    for (const std::string& path :
         isPicture ? Pictures::List(data.ResourcePath, OriginOf(data)) : ListAssets(kind, data.ResourcePath, OriginOf(data))) {
        ResourceLoaderData& one = all.emplace_back(data);
        one.ResourceType = kind;
        one.ResourceName = path == data.ResourcePath ? "" : path.substr(data.ResourcePath.size() + 1);
    }
    return all;
}

class TemporaryResourceLoader : public IVirtualResourceLoader {
  public:
    Async<LoadedAsset> LoadAsync(ResourceLoaderData data) override {
        if (data.IsLoadFromFile()) throw ResourceLoadException("Load from file is not implements.");
        if (data.IsLoadFromAssetBundle()) co_await Packages::Load(data.GetAssetBundlePath());
        else co_await NextFrame();
        auto package = Packages::Retain(data.GetAssetBundlePath());
        AssetKind kind = KindOf(data);
        if (kind != AssetKind::Sprite && kind != AssetKind::Texture) co_return Load(data);
        try {
            co_return co_await Pictures::Load(PathOf(data), OriginOf(data));
        } catch (const PictureError& error) {
            throw ResourceLoadException(data.ResourcePath + ": " + error.what());
        }
    }

    LoadedAsset LoadSync(const ResourceLoaderData& data) override {
        if (data.IsLoadFromAssetBundle()) Packages::LoadNow(data.GetAssetBundlePath());
        return Load(data);
    }

    Async<std::vector<LoadedAsset>> LoadAllAsync(ResourceLoaderData data) override {
        if (data.IsLoadFromAssetBundle()) co_await Packages::Load(data.GetAssetBundlePath());
        else co_await NextFrame();
        auto package = Packages::Retain(data.GetAssetBundlePath());
        std::vector<LoadedAsset> assets;
        for (const ResourceLoaderData& one : AllAt(data)) {
            // The first load decodes a sheet on a worker; its other sprites share those pixels.
            if (assets.empty()) assets.push_back(co_await LoadAsync(one));
            else assets.push_back(Load(one));
        }
        co_return assets;
    }

    std::vector<LoadedAsset> LoadAllSync(const ResourceLoaderData& data) override {
        if (data.IsLoadFromAssetBundle()) Packages::LoadNow(data.GetAssetBundlePath());
        std::vector<LoadedAsset> assets;
        for (const ResourceLoaderData& one : AllAt(data)) assets.push_back(Load(one));
        return assets;
    }

    Async<> LoadAssetBundleFileAsync(std::string bundleName) override {
        try {
            co_await AssetBundleManager::LoadAssetBundle(bundleName);
        } catch (const NotFoundAssetBundleException& error) {
            throw ResourceLoadException(error.what());
        }
    }

    Async<> LoadSceneAsync(ResourceLoaderData data, int uiId, bool bUseAssetbundle) override {
        std::string path = data.ResourceName;
        if (bUseAssetbundle) path = co_await AssetBundleManager::LoadScenePath(data.ResourcePath, data.ResourceName);
        if (path.empty()) throw ResourceLoadException(data.ResourceName + ": The loaded scene is invalid.");
        auto package = Packages::Retain(data.ResourcePath);
        try {
            co_await Scenes::Load(path, uiId > 10000 ? Loading::OnTop : Loading::Alone,
                                  bUseAssetbundle ? AssetOrigin::Package : AssetOrigin::BuiltIn);
        } catch (const SceneMissing& error) {
            throw ResourceLoadException(error.what());
        }
    }

  private:
    static LoadedAsset Load(const ResourceLoaderData& data) try {
        if (data.IsLoadFromFile()) return LoadFile(data);
        if (data.IsEncrypted) return Decipher(Need(ReadAsset(AssetKind::Bytes, data.ResourcePath, OriginOf(data))), data.ResourcePath);
        return Open(PathOf(data), KindOf(data), OriginOf(data));
    } catch (const std::exception& error) {
        throw ResourceLoadException(data.ResourcePath + ": " + error.what());
    }
};

std::unique_ptr<IVirtualResourceLoader> IVirtualResourceLoader::Create() { return std::make_unique<TemporaryResourceLoader>(); }

} // namespace game
