// Loads assets once and caches them in two pools. The static pool holds what a scene or screen loads by path before it builds
// itself, until its owner removes it. The dynamic pool holds what is loaded on demand by resource id, and is emptied whenever a
// popup closes or a screen is left.
#pragma once
#include "engine/core/stage.h"
#include "game/data/assets/virtual_resource_loader.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/data/resources/resource_data.h"
#include <deque>
#include <map>

namespace game {

// Only the first three kinds have paths.
enum class SpriteType {
    MemberCharacter,
    MainHud_Title,
    MainScenario_Icon,
    CosmeticHead,
    CosmeticTop,
    CosmeticBottom,
    ScenarioChapterList_BG,
    ScenarioChapterList_Icon,
    ScenarioCharacter,
    CosmeticBG
};

class CAssetService : public Host {
  public:
    struct Queued {
        std::string path;
        // If this is set, the path names a whole package.
        bool isAssetBundle = false;
        // Without a kind, whatever is at the path is loaded.
        std::optional<AssetKind> kind;
    };

    using ResourceTable = std::map<std::string, LoadedAsset, std::less<>>;

    const CAssetPathFinder& GetAssetPathFinder() const { return pathFinder; }

    // Frees the cached layouts and pictures that no pool holds and no object shows.
    static void ClearUnusedAssets();

    // The loading queue.

    // Both return false if the path is pooled or queued already.
    bool Add_Object_LoadingQueue(std::string assetpath, std::optional<AssetKind> kind = {});
    bool Add_Sprite_To_LoadQueue(SpriteType type, int index);
    void Add_AssetBundle_To_LoadQueue(std::vector<std::string> bundleNames);
    void RemoveFromLoadingQueue(std::string_view path);

    const std::deque<Queued>& GetResourceLoadingQueue() const { return resources_loading_queue; }

    // One load runs at a time, of the queue or of a scene. A second one throws ResourceLoadException, as does one that fails.
    // If the queued loading fails, both pools are emptied.
    Async<> ExcuteResourceLoading(bool bUseAssetbundle);
    Async<> ExcuteSceneLoading(ResourceLoaderData data, int uiId, bool bUseAssetbundle);

    // The static pool. An Add returns false if the key is pooled already or the load fails, a Remove if the key is absent.

    const ResourceTable& GetResourceTable() const { return resources_table; }

    // Both return the pooled template, or null if there is none or the asset is of another kind.
    Ref<Template> Get_UI_Object(std::string_view assetPath) const;

    Ref<Template> Get_Object_In_ResourcesTable(int pathpoolindex) const { return Get_UI_Object(CAssetPathFinder::Get_Path(pathpoolindex)); }

    Async<bool> AddStaticObjectToResourcePool(std::string assetPath, ResourcesFrom from = ResourcesFrom::ASSETBUNDLE);
    // Pools one sprite of a sheet under the sprite's name.
    Async<bool> AddStaticMultipleSpriteToResourcePool(std::string assetPath, std::string spriteName, ResourcesFrom from);
    // Pools an asset that the caller has loaded.
    bool Add_Game_Data_Table_To_Resource_Queue(std::string assetPath, LoadedAsset data);
    // Pools a built-in template within the call.
    void LoadContentPrefab(const std::string& assetPath);
    bool RemoveStaticResourcePool(std::string_view assetPath);

    bool Remove_UI_Object(std::string_view assetPath) { return RemoveStaticResourcePool(assetPath); }

    bool Remove_Object_In_ResourcesTable(int pathpoolindex) { return RemoveStaticResourcePool(CAssetPathFinder::Get_Path(pathpoolindex)); }

    // Returns an empty text for a kind without a path.
    static std::string Get_Sprite_Resource_Path(SpriteType type, int index);
    // These return a sprite of the static pool, which they load when it is not there. A failed load gives a null sprite.
    Async<Sprite> CreateTexture2DFromObject(std::string assetPath, ResourcesFrom from);
    Sprite CreateTexture2DFromObject(const std::string& assetPath);
    Async<Sprite> Get_Sprite_Table(SpriteType type, int index);
    // Returns the sprite of a cosmetic item. Defined in wiring/app_helpers.cpp.
    Sprite ResourceSettingsforDataTables(long itemID);

    bool Remove_Sprite_Table(SpriteType type, int index) { return RemoveStaticResourcePool(Get_Sprite_Resource_Path(type, index)); }

    // The dynamic pool. Its keys are CResourceData::PoolKey, and its Add and Remove answer as those of the static pool do.

    // Loads within the call. The record may name a whole asset or one sprite of a sheet.
    bool AddDynamicObjectToResourcePool(const CResourceData& data);
    // Both return null if the asset is not pooled. A record tells apart two sheets' sprites of one name; a key finds the first.
    const LoadedAsset* GetDynamicResourcePoolToObject(const CResourceData& data) const;
    const LoadedAsset* GetDynamicResourcePoolToObject(std::string_view assetPath) const;

    // Returns the pooled asset, or a null T if there is none or it is of another kind.
    template <class T> T GetDynamicResourcePool(const auto& which) const {
        const LoadedAsset* asset = GetDynamicResourcePoolToObject(which);
        return asset ? asset->template As<T>() : T();
    }

    Sprite GetDynamicResourcePoolToSprite(const auto& which) const { return GetDynamicResourcePool<Sprite>(which); }

    Ref<Template> GetDynamicResourcePoolToGameObject(const auto& which) const { return GetDynamicResourcePool<Ref<Template>>(which); }

    std::string GetDynamicResourcePoolToTextAsset(const auto& which) const { return GetDynamicResourcePool<std::string>(which); }

    bool RemoveDynamicResourcePool(std::string_view assetPath);

    void RemoveAllDynamicResourcePool() { dynamic_resource_pool.clear(); }

    // Either pool.

    Async<bool> AddObjectToResourcePool(std::string assetPath, std::optional<AssetKind> kind, ResourcesFrom from, bool useStaticPool);
    // Returns null if that pool does not hold the path.
    const LoadedAsset* GetResourcePoolToObject(std::string_view assetPath, bool useStaticPool) const;
    // Returns true if the path is free, which means that neither pool holds it.
    bool CheckContainsKey(std::string_view path) const;

  private:
    struct Pooled {
        // The sheet of a sprite, because two sheets may have a sprite of the same name.
        std::string sheet;
        LoadedAsset asset;
    };

    ScopedValue<bool> MarkBusy();
    bool AddDynamicMultipleSpriteToResourcePool(const CResourceData& data);
    Sprite PooledSprite(std::string_view assetPath) const;

    CAssetPathFinder pathFinder;
    ResourceTable resources_table;
    std::multimap<std::string, Pooled, std::less<>> dynamic_resource_pool;
    std::deque<Queued> resources_loading_queue;
    bool bExcuteResourceLoading = false;
};

} // namespace game
