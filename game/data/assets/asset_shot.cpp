/*
 * Runs a loading sequence over two containers that it shares with its creator. SequenceLoad calls
 * LoadNext until the queue is empty, and LoadNext takes one entry and stores its asset in the
 * table. Both are held by reference, so they must outlive the coroutine.
 */
#include "game/data/assets/asset_shot.h"

namespace game {

Async<> CAssetShot::SequenceLoad(bool bUseAssetbundle) {
    co_await NextFrame();
    try {
        while (!resource_loading_queue.empty()) co_await LoadNext(bUseAssetbundle ? ResourcesFrom::ASSETBUNDLE : ResourcesFrom::INTERNAL);
    } catch (const ResourceLoadException& error) {
        Log(LogLevel::Warning, error.what());
        throw ResourceLoadException("internal_error");
    }
    co_await NextFrame();
}

Async<> CAssetShot::LoadNext(ResourcesFrom from) {
    // The entry leaves the queue before its load is awaited, so a path that fails is gone while
    // those behind it stay queued. Entries added during a load are still picked up by the loop.
    CAssetService::Queued next = std::move(resource_loading_queue.front());
    resource_loading_queue.pop_front();
    IVirtualResourceLoader& loader = Stage::Get<IVirtualResourceLoader>();
    // A package entry puts nothing into the table.
    if (next.isAssetBundle) {
        co_await loader.LoadAssetBundleFileAsync(next.path);
        co_return;
    }
    LoadedAsset asset = co_await loader.LoadAsync(ResourceLoaderData::From(next.path, next.kind, from));
    resources_table.insert_or_assign(next.path, asset);
}

} // namespace game
