/*
 * Loads assets through the stage's IVirtualResourceLoader and keeps them in two pools. Callers can
 * fill the queue and then run ExcuteResourceLoading, which hands the queue and the static pool to
 * a CAssetShot, or load single assets directly. A single load that fails is logged and leaves the
 * pools as they were, whereas a failed queue run empties both and throws. The busy flag is shared
 * by queue and scene loads, but single loads do not look at it.
 */
#include "game/data/assets/asset_service.h"
#include "game/data/assets/asset_shot.h"
#include <algorithm>

namespace game {

static IVirtualResourceLoader& Loader() { return Stage::Get<IVirtualResourceLoader>(); }

// Both log a load that fails, and return an empty asset for it.
static LoadedAsset TryLoadSync(const ResourceLoaderData& data) {
    try {
        return Loader().LoadSync(data);
    } catch (const ResourceLoadException& error) {
        Log(LogLevel::Warning, error.what());
        return {};
    }
}

static Async<LoadedAsset> TryLoadAsync(ResourceLoaderData data) {
    try {
        co_return co_await Loader().LoadAsync(data);
    } catch (const ResourceLoadException& error) {
        Log(LogLevel::Warning, error.what());
        co_return LoadedAsset();
    }
}

void CAssetService::ClearUnusedAssets() { Template::ForgetAll(); }

// The loading queue.

bool CAssetService::Add_Object_LoadingQueue(std::string assetpath, std::optional<AssetKind> kind) {
    auto isIt = [&assetpath](const Queued& queued) { return queued.path == assetpath; };
    if (resources_table.contains(assetpath)) return false;
    // Only the paths are compared, so a queued package of the same name counts as a duplicate too.
    if (std::any_of(resources_loading_queue.begin(), resources_loading_queue.end(), isIt)) return false;
    // The move has to come last, because isIt refers to assetpath.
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
    // Packages are queued without a look at the pools or the queue, so a name given twice is
    // queued twice.
    for (std::string& name : bundleNames) resources_loading_queue.push_back({.path = std::move(name), .isAssetBundle = true});
}

// The check comes before the flag is touched, so a rejected second load leaves the first one's
// mark in place. The caller must keep the returned value for as long as it loads, since the flag
// is reset when that value is destroyed.
ScopedValue<bool> CAssetService::MarkBusy() {
    if (bExcuteResourceLoading) throw ResourceLoadException("another load is under way");
    return ScopedValue<bool>(bExcuteResourceLoading, true, false);
}

Async<> CAssetService::ExcuteResourceLoading(bool bUseAssetbundle) {
    ScopedValue<bool> busy = MarkBusy();

    // This comes after the busy check, so even an empty queue throws while another load runs.
    if (resources_loading_queue.empty()) co_return;

    // The queue is emptied however the load ends, even if it is cancelled.
    struct QueueGuard {
        // This is the member itself and not a copy, so entries added during the load are dropped
        // as well.
        std::deque<Queued>& queue;

        ~QueueGuard() { queue.clear(); }
    } guard{resources_loading_queue};

    try {
        // The shot lives inside the try, so it is destroyed before the handler clears the table
        // that it was given.
        CAssetShot shot(resources_loading_queue, resources_table);
        co_await shot.SequenceLoad(bUseAssetbundle);
    } catch (const std::exception&) {
        // The failed run may have pooled a part of its assets, so everything goes, including what
        // earlier loads had pooled. The pools are emptied first because ClearUnusedAssets frees
        // only what no pool holds.
        resources_table.clear();
        dynamic_resource_pool.clear();
        ClearUnusedAssets();
        throw;
    }
}

// Shares the busy flag with the queue, but leaves the queue and the pools alone even if the scene
// fails to load.
Async<> CAssetService::ExcuteSceneLoading(ResourceLoaderData data, int uiId, bool bUseAssetbundle) {
    ScopedValue<bool> busy = MarkBusy();
    co_await Loader().LoadSceneAsync(data, uiId, bUseAssetbundle);
}

// The static pool.

Ref<Template> CAssetService::Get_UI_Object(std::string_view assetPath) const {
    const LoadedAsset* asset = GetResourcePoolToObject(assetPath, true);
    return asset ? asset->As<Ref<Template>>() : Ref<Template>();
}

Async<bool> CAssetService::AddStaticObjectToResourcePool(std::string assetPath, ResourcesFrom from) {
    return AddObjectToResourcePool(std::move(assetPath), {}, from, true);
}

Async<bool> CAssetService::AddStaticMultipleSpriteToResourcePool(std::string assetPath, std::string spriteName, ResourcesFrom from) {
    // The key is the sprite's name and not the sheet's path, so sprites of one name from two
    // sheets cannot both be in this pool.
    if (resources_table.contains(spriteName)) co_return false;
    LoadedAsset sprite = co_await TryLoadAsync({assetPath, AssetKind::Sprite, spriteName, from, false});
    // If the same name was pooled during the wait, this returns false and the earlier sprite
    // stays.
    co_return Add_Game_Data_Table_To_Resource_Queue(spriteName, sprite);
}

bool CAssetService::Add_Game_Data_Table_To_Resource_Queue(std::string assetPath, LoadedAsset data) {
    // An existing entry is kept, because try_emplace does not overwrite it.
    return !data.IsEmpty() && resources_table.try_emplace(std::move(assetPath), std::move(data)).second;
}

void CAssetService::LoadContentPrefab(const std::string& assetPath) {
    if (resources_table.contains(assetPath)) return;
    LoadedAsset prefab = TryLoadSync(ResourceLoaderData::From(assetPath, AssetKind::Template, ResourcesFrom::INTERNAL));
    Add_Game_Data_Table_To_Resource_Queue(assetPath, prefab);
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
        // The empty text makes Add_Sprite_To_LoadQueue refuse the kind.
        default: return "";
    }
}

Sprite CAssetService::PooledSprite(std::string_view assetPath) const {
    const LoadedAsset* asset = GetResourcePoolToObject(assetPath, true);
    return asset ? asset->As<Sprite>() : Sprite();
}

Async<Sprite> CAssetService::CreateTexture2DFromObject(std::string assetPath, ResourcesFrom from) {
    // The answer is ignored because false can mean "pooled already" as well as "failed". The
    // lookup below tells the two apart, with a null sprite for a failure.
    co_await AddObjectToResourcePool(assetPath, AssetKind::Sprite, from, true);
    co_return PooledSprite(assetPath);
}

Sprite CAssetService::CreateTexture2DFromObject(const std::string& assetPath) {
    // A pooled asset of another kind is not replaced: the result is then a null sprite, without a
    // load.
    if (resources_table.contains(assetPath)) return PooledSprite(assetPath);
    LoadedAsset sprite = TryLoadSync(ResourceLoaderData::From(assetPath, AssetKind::Sprite, ResourcesFrom::ASSETBUNDLE));
    Add_Game_Data_Table_To_Resource_Queue(assetPath, sprite);
    return PooledSprite(assetPath);
}

Async<Sprite> CAssetService::Get_Sprite_Table(SpriteType type, int index) {
    return CreateTexture2DFromObject(Get_Sprite_Resource_Path(type, index), ResourcesFrom::ASSETBUNDLE);
}

// The dynamic pool.

static std::string SheetOf(const CResourceData& data) { return data.IsPacker() ? data.GetFullPathByFrom() : ""; }

bool CAssetService::AddDynamicObjectToResourcePool(const CResourceData& data) {
    // This check is what prevents duplicates, since a multimap accepts any number of entries under
    // one key.
    if (GetDynamicResourcePoolToObject(data)) return false;
    if (data.IsPacker()) return AddDynamicMultipleSpriteToResourcePool(data);
    LoadedAsset asset = TryLoadSync(ResourceLoaderData::From(data.GetFullPathByFrom(), data.ResourceType(), data.From, data.IsEncrypted()));
    if (asset.IsEmpty()) return false;
    // The sheet stays empty, which is also what SheetOf gives for such a record, so a later lookup
    // matches.
    dynamic_resource_pool.insert({data.PoolKey(), {.asset = asset}});
    return true;
}

bool CAssetService::AddDynamicMultipleSpriteToResourcePool(const CResourceData& data) {
    LoadedAsset sprite = TryLoadSync({SheetOf(data), data.ResourceType(), data.SpriteName, data.From, false});
    if (sprite.IsEmpty()) return false;
    // With sheets "a" and "b" under one key, the lookup for "b" passes over the entry of "a", and
    // the new sprite is stored beside it.
    dynamic_resource_pool.insert({data.PoolKey(), {.sheet = SheetOf(data), .asset = sprite}});
    return true;
}

const LoadedAsset* CAssetService::GetDynamicResourcePoolToObject(const CResourceData& data) const {
    auto [from, to] = dynamic_resource_pool.equal_range(data.PoolKey());
    auto found = std::find_if(from, to, [sheet = SheetOf(data)](const auto& pooled) { return pooled.second.sheet == sheet; });
    return found == to ? nullptr : &found->second.asset;
}

const LoadedAsset* CAssetService::GetDynamicResourcePoolToObject(std::string_view assetPath) const {
    // Among equal keys, lower_bound gives the one added first, while find may give any of them. It
    // also stops at the next greater key if this one is absent, hence the comparison.
    auto found = dynamic_resource_pool.lower_bound(assetPath);
    return found == dynamic_resource_pool.end() || found->first != assetPath ? nullptr : &found->second.asset;
}

bool CAssetService::RemoveDynamicResourcePool(std::string_view assetPath) {
    // Removes the sprites of all sheets that share the key.
    auto [from, to] = dynamic_resource_pool.equal_range(assetPath);
    if (from == to) return false;
    dynamic_resource_pool.erase(from, to);
    return true;
}

// Either pool.

Async<bool> CAssetService::AddObjectToResourcePool(std::string assetPath, std::optional<AssetKind> kind, ResourcesFrom from,
                                                   bool useStaticPool) {
    if (GetResourcePoolToObject(assetPath, useStaticPool)) co_return false;
    // Other code may change the pools during this wait, so the pool is searched again before the
    // asset is stored.
    LoadedAsset asset = co_await TryLoadAsync(ResourceLoaderData::From(assetPath, kind, from));
    if (asset.IsEmpty()) co_return false;
    if (GetResourcePoolToObject(assetPath, useStaticPool)) co_return true; // Another load of the same path was faster.
    if (useStaticPool) resources_table.emplace(assetPath, asset);
    else dynamic_resource_pool.insert({assetPath, {.asset = asset}});
    co_return true;
}

// The pointer leads into the map. Adding other entries does not move it, but it dangles once its
// entry is removed or the pool is cleared, so it should not be kept across a co_await.
const LoadedAsset* CAssetService::GetResourcePoolToObject(std::string_view assetPath, bool useStaticPool) const {
    if (!useStaticPool) return GetDynamicResourcePoolToObject(assetPath);
    auto found = resources_table.find(assetPath);
    return found == resources_table.end() ? nullptr : &found->second;
}

// A path that is only queued still counts as free.
bool CAssetService::CheckContainsKey(std::string_view path) const {
    return !resources_table.contains(path) && !dynamic_resource_pool.contains(path);
}

} // namespace game
