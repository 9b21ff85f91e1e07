/*
 * Empties the asset service's loading queue, awaiting each entry before the next. Packages are
 * only loaded, while single assets are also stored by path.
 */
#include "game/app/loading/asset_shot.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/data/assets/asset_service.h"

namespace game {

Async<> CAssetShot::SequenceLoad(bool bUseAssetbundle) {
    CAssetService& service = CCoreServices::GetAssetService();
    IVirtualResourceLoader& loader = CDirector::GetVirtualResourceLoader();
    for (auto& queue = service.GetResourceLoadingQueue(); !queue.empty();) {
        // The entry leaves the queue before the await, so no reference to the front is held while
        // suspended, and a failed entry is not tried again.
        CAssetService::Queued next = std::move(queue.front());
        queue.pop_front();
        if (next.isAssetBundle) {
            co_await loader.LoadAssetBundleFileAsync(next.path);
            continue;
        }
        ResourcesFrom from = bUseAssetbundle ? ResourcesFrom::ASSETBUNDLE : ResourcesFrom::INTERNAL;
        LoadedAsset asset = co_await loader.LoadAsync(ResourceLoaderData::From(next.path, next.type, from));
        // A path that is loaded again replaces its earlier asset.
        service.GetResourceTable().insert_or_assign(next.path, std::move(asset));
    }
}

} // namespace game
