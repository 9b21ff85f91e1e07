#include "game/data/assets/asset_service.h"
#include <algorithm>

namespace game {

static IVirtualResourceLoader& Loader() { return Stage::Get<IVirtualResourceLoader>(); }

static void LogLoadFailure(const ResourceLoadException& error) { Log(LogLevel::Warning, error.what()); }

bool CAssetService::Add_Object_LoadingQueue(std::string assetpath, std::optional<AssetKind> kind) {
    auto isIt = [&assetpath](const Queued& queued) { return queued.path == assetpath; };
    if (resources_table.contains(assetpath)) return false;
    if (std::any_of(resources_loading_queue.begin(), resources_loading_queue.end(), isIt)) return false;
    resources_loading_queue.push_back({.path = std::move(assetpath), .kind = kind});
    return true;
}

bool CAssetService::Add_Sprite_To_LoadQueue(SpriteType type, int index) {
    std::string path = Get_Sprite_Resource_Path(type, index);
    return !path.empty() && Add_Object_LoadingQueue(path, AssetKind::Sprite);
}

void CAssetService::RemoveFromLoadingQueue(std::string_view path) {
    std::erase_if(resources_loading_queue, [path](const Queued& queued) { return queued.path == path; });
}

void CAssetService::Add_AssetBundle_To_LoadQueue(std::vector<std::string> bundleNames) {
    for (std::string& name : bundleNames) resources_loading_queue.push_back({.path = std::move(name), .isAssetBundle = true});
}

ScopedValue<bool> CAssetService::Begin() {
    if (bExcuteResourceLoading) throw ResourceLoadException("another load is under way");
    return ScopedValue<bool>(bExcuteResourceLoading, true, false);
}

Async<> CAssetService::ExcuteResourceLoading(bool bUseAssetbundle) {
    ScopedValue<bool> busy = Begin();

    struct Emptied { // also when nobody waits for it any longer
        std::deque<Queued>& queue;

        ~Emptied() { queue.clear(); }
    } emptied{resources_loading_queue};

    try {
        co_await LoadQueued(bUseAssetbundle ? ResourcesFrom::ASSETBUNDLE : ResourcesFrom::INTERNAL);
    } catch (...) {
        resources_table.clear();
        dynamic_resource_pool.clear();
        throw;
    }
}

Async<> CAssetService::LoadQueued(ResourcesFrom from) {
    while (!resources_loading_queue.empty()) {
        Queued next = std::move(resources_loading_queue.front());
        resources_loading_queue.pop_front();
        if (next.isAssetBundle) co_await Loader().LoadAssetBundleFileAsync(next.path);
        else resources_table.insert_or_assign(next.path, co_await Loader().LoadAsync(ResourceLoaderData::From(next.path, next.kind, from)));
    }
}

Async<> CAssetService::ExcuteSceneLoading(ResourceLoaderData data, int uiId, bool bUseAssetbundle) {
    ScopedValue<bool> busy = Begin();
    co_await Loader().LoadSceneAsync(data, uiId, bUseAssetbundle);
}

Ref<Template> CAssetService::Get_UI_Object(std::string_view assetPath) const {
    auto found = resources_table.find(assetPath);
    const Ref<Template>* wanted = found == resources_table.end() ? nullptr : std::get_if<Ref<Template>>(&found->second);
    return wanted ? *wanted : Ref<Template>();
}

Async<bool> CAssetService::AddStaticObjectToResourcePool(std::string assetPath, ResourcesFrom from) {
    if (resources_table.contains(assetPath)) co_return false;
    try {
        LoadedAsset asset = co_await Loader().LoadAsync(ResourceLoaderData::From(assetPath, {}, from));
        resources_table.insert_or_assign(assetPath, asset);
        co_return true;
    } catch (const ResourceLoadException& error) {
        LogLoadFailure(error);
    }
    co_return false;
}

bool CAssetService::RemoveStaticResourcePool(std::string_view assetPath) {
    auto found = resources_table.find(assetPath);
    if (found == resources_table.end()) return false;
    resources_table.erase(found);
    return true;
}

std::string CAssetService::Get_Sprite_Resource_Path(SpriteType type, int index) {
    switch (type) {
        case SpriteType::MemberCharacter: return CAssetPathFinder::Get_Member_Character_Sprite_Path(index);
        case SpriteType::MainHud_Title: return CAssetPathFinder::Get_QueltG_Main_Hud_Title(index);
        case SpriteType::MainScenario_Icon: return CAssetPathFinder::Get_Scenario_Icon(index);
        default: return "";
    }
}

Sprite CAssetService::PooledSprite(std::string_view assetPath) const {
    auto found = resources_table.find(assetPath);
    const Sprite* sprite = found == resources_table.end() ? nullptr : std::get_if<Sprite>(&found->second);
    return sprite ? *sprite : Sprite();
}

Async<Sprite> CAssetService::CreateTexture2DFromObject(std::string assetPath, ResourcesFrom from) {
    if (resources_table.contains(assetPath)) co_return PooledSprite(assetPath);
    try {
        LoadedAsset asset = co_await Loader().LoadAsync(ResourceLoaderData::From(assetPath, AssetKind::Sprite, from));
        resources_table.insert_or_assign(assetPath, asset);
    } catch (const ResourceLoadException& error) {
        LogLoadFailure(error);
    }
    co_return PooledSprite(assetPath);
}

Sprite CAssetService::CreateTexture2DFromObject(const std::string& assetPath) {
    if (resources_table.contains(assetPath)) return PooledSprite(assetPath);
    try {
        resources_table.emplace(assetPath,
                                Loader().LoadSync(ResourceLoaderData::From(assetPath, AssetKind::Sprite, ResourcesFrom::ASSETBUNDLE)));
    } catch (const ResourceLoadException& error) {
        LogLoadFailure(error);
    }
    return PooledSprite(assetPath);
}

Async<Sprite> CAssetService::Get_Sprite_Table(SpriteType type, int index) {
    return CreateTexture2DFromObject(Get_Sprite_Resource_Path(type, index), ResourcesFrom::ASSETBUNDLE);
}

static std::string SheetOf(const CResourceData& data) { return data.IsPacker() ? data.GetFullPathByFrom() : ""; }

bool CAssetService::AddDynamicObjectToResourcePool(const CResourceData& data) {
    if (GetDynamicResourcePoolToObject(data)) return false;
    try {
        LoadedAsset asset = Loader().LoadSync(
            {data.GetFullPathByFrom(), data.ResourceType(), data.IsPacker() ? data.SpriteName : "", data.From, data.IsEncrypted()});
        dynamic_resource_pool.insert({data.PoolKey(), {SheetOf(data), asset}});
        return true;
    } catch (const ResourceLoadException& error) {
        LogLoadFailure(error);
    }
    return false;
}

const LoadedAsset* CAssetService::GetDynamicResourcePoolToObject(const CResourceData& data) const {
    auto [from, to] = dynamic_resource_pool.equal_range(data.PoolKey());
    auto found = std::find_if(from, to, [sheet = SheetOf(data)](const auto& pooled) { return pooled.second.sheet == sheet; });
    return found == to ? nullptr : &found->second.asset;
}

const LoadedAsset* CAssetService::GetDynamicResourcePoolToObject(std::string_view assetPath) const {
    auto found = dynamic_resource_pool.lower_bound(assetPath);
    return found == dynamic_resource_pool.end() || found->first != assetPath ? nullptr : &found->second.asset;
}

bool CAssetService::RemoveDynamicResourcePool(std::string_view assetPath) {
    auto [from, to] = dynamic_resource_pool.equal_range(assetPath);
    if (from == to) return false;
    dynamic_resource_pool.erase(from, to);
    return true;
}

} // namespace game
