/*
 * Loads a list of paths side by side into the static pool, and races the whole batch against the
 * Released event, which Init and Release fire.
 */
#include "game/app/loading/resource_load_helper.h"
#include "engine/core/together.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/asset_paths.h"

namespace game {

Async<> ResourceLoadHelper::Load() {
    std::vector<Async<>> all;
    for (const std::string& path : path_list) all.push_back(LoadOne(path));
    // Index 0 means that all loads have answered, and 1 that Released came first.
    bool wasReleased = co_await FirstOf(AllOf(std::move(all)), Released) == 1; // That also cancels the loads.
    if (wasReleased) co_await End();
}

// The path is taken by value, because Init may clear path_list while this load is still waiting.
Async<> ResourceLoadHelper::LoadOne(std::string path) { co_await CCoreServices::GetAssetService().AddStaticObjectToResourcePool(path); }

void ResourceLoadHelper::Release() {
    if (path_list.empty()) return;
    for (const std::string& path : path_list) CCoreServices::GetAssetService().RemoveStaticResourcePool(path);
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
    // This comes last, since it clears the list that the loop above reads.
    Init();
}

void ResourceLoadHelper::UnloadAssetBundle(const std::string& bundlePath) { AssetBundleManager::Unload(bundlePath); }

void ResourceLoadHelper::UnloadItemsAssetBundle() { UnloadAssetBundle(CAssetBundlePath::ITEMS_SUPPLIES); }

void ResourceLoadHelper::UnloadPhotoAlbumThumbnails() { UnloadAssetBundle(CAssetBundlePath::PHOTOALBUMS_THUMBNAILS); }

} // namespace game
