// Loads assets and scenes, wherever they are: built in, in a content package or in a loose file.
#pragma once
#include "engine/core/host.h"
#include "game/data/assets/loaded_asset.h"
#include "game/data/assets/resource_load_exception.h"
#include "game/data/resources/resource_loader_data.h"

namespace game {

// Every load ends exactly once: with its result, or with a ResourceLoadException.
class IVirtualResourceLoader : public Host {
  public:
    // Creates the loader that the stage uses unless a test installs another.
    static std::unique_ptr<IVirtualResourceLoader> Create();

    // Delivers the asset in the next frame at the earliest.
    virtual Async<LoadedAsset> LoadAsync(ResourceLoaderData data) = 0;
    // Loads within the call. Loose files can only be loaded this way.
    virtual LoadedAsset LoadSync(const ResourceLoaderData& data) = 0;
    // Both load all assets at a path: the sprites of a sheet, or a folder's assets of the requested kind (by default, sprites).
    virtual Async<std::vector<LoadedAsset>> LoadAllAsync(ResourceLoaderData data) = 0;
    virtual std::vector<LoadedAsset> LoadAllSync(const ResourceLoaderData& data) = 0;
    // Loads a whole package into the package cache.
    virtual Async<> LoadAssetBundleFileAsync(std::string bundleName) = 0;
    // Replaces all loaded scenes. A scene with a UI id above 10000, as a story has, is loaded on top of them.
    virtual Async<> LoadSceneAsync(ResourceLoaderData data, int uiId, bool bUseAssetbundle) = 0;
};

} // namespace game
