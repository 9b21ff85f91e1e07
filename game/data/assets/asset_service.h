// Loads assets once and keeps them for those who show them. The static pool has what a scene or a screen loads by its path
// before it builds itself, until its owner removes it; the dynamic pool has what is loaded on demand by a resource's number,
// and is emptied whenever a popup closes or a screen is left.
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
        bool isAssetBundle = false; // a whole package
        std::optional<AssetKind> kind; // none: whatever is there
    };

    using ResourceTable = std::map<std::string, LoadedAsset, std::less<>>;

    const CAssetPathFinder& GetAssetPathFinder() const { return pathFinder; }

    // The queue, and one load at a time: of all that waits in it, or of a scene. Another one meanwhile throws
    // ResourceLoadException, as does one that fails.
    bool Add_Object_LoadingQueue(std::string assetpath, std::optional<AssetKind> kind = {}); // false: it is there, or waits already
    bool Add_Sprite_To_LoadQueue(SpriteType type, int index);
    void RemoveFromLoadingQueue(std::string_view path);
    void Add_AssetBundle_To_LoadQueue(std::vector<std::string> bundleNames);

    const std::deque<Queued>& GetResourceLoadingQueue() const { return resources_loading_queue; }

    Async<> ExcuteResourceLoading(bool bUseAssetbundle); // if it fails, both pools are emptied
    Async<> ExcuteSceneLoading(ResourceLoaderData data, int uiId, bool bUseAssetbundle);

    // The static pool. What is added must be new to it and there to be loaded, what is removed must be in it: else false.
    const ResourceTable& GetResourceTable() const { return resources_table; }

    Ref<Template> Get_UI_Object(std::string_view assetPath) const; // none: it is not there, or no template

    Ref<Template> Get_Object_In_ResourcesTable(int pathpoolindex) const { return Get_UI_Object(CAssetPathFinder::Get_Path(pathpoolindex)); }

    Async<bool> AddStaticObjectToResourcePool(std::string assetPath, ResourcesFrom from = ResourcesFrom::ASSETBUNDLE);
    bool RemoveStaticResourcePool(std::string_view assetPath);

    bool Remove_Object_In_ResourcesTable(int pathpoolindex) { return RemoveStaticResourcePool(CAssetPathFinder::Get_Path(pathpoolindex)); }

    // Returns "" for a kind without a path.
    static std::string Get_Sprite_Resource_Path(SpriteType type, int index);
    // These return a sprite of the static pool, which they load when it is not there. A failed load gives none.
    Async<Sprite> CreateTexture2DFromObject(std::string assetPath, ResourcesFrom from);
    Sprite CreateTexture2DFromObject(const std::string& assetPath);
    Async<Sprite> Get_Sprite_Table(SpriteType type, int index);

    // The dynamic pool, in the same way. Its keys are CResourceData::PoolKey; an asset may be one sprite of a sheet.
    bool AddDynamicObjectToResourcePool(const CResourceData& data);
    const LoadedAsset* GetDynamicResourcePoolToObject(const CResourceData& data) const; // none: nullptr
    const LoadedAsset* GetDynamicResourcePoolToObject(std::string_view assetPath) const;

    template <class T> T GetDynamicResourcePool(const auto& which) const { // of another kind: none
        const LoadedAsset* asset = GetDynamicResourcePoolToObject(which);
        const T* wanted = asset ? std::get_if<T>(asset) : nullptr;
        return wanted ? *wanted : T();
    }

    Sprite GetDynamicResourcePoolToSprite(const auto& which) const { return GetDynamicResourcePool<Sprite>(which); }

    Ref<Template> GetDynamicResourcePoolToGameObject(const auto& which) const { return GetDynamicResourcePool<Ref<Template>>(which); }

    bool RemoveDynamicResourcePool(std::string_view assetPath);

    void RemoveAllDynamicResourcePool() { dynamic_resource_pool.clear(); }

  private:
    ScopedValue<bool> Begin();
    Sprite PooledSprite(std::string_view assetPath) const;
    Async<> LoadQueued(ResourcesFrom from);

    struct Pooled {
        std::string sheet; // of a sprite: two sheets may have one of the same name
        LoadedAsset asset;
    };

    CAssetPathFinder pathFinder;
    ResourceTable resources_table;
    std::multimap<std::string, Pooled, std::less<>> dynamic_resource_pool;
    std::deque<Queued> resources_loading_queue;
    bool bExcuteResourceLoading = false;
};

} // namespace game
