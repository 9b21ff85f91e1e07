/*
 * Queues the named packages with the asset service and awaits its loading; the names have to be
 * set before the step is executed.
 */
#include "game/app/loading/asset_bundle_file_load_transaction.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/asset_paths.h"

namespace game {

// Replaces the list, so calling it twice does not queue the package twice.
void CAssetBundleFileLoadTransaction::AddCosmeticAssetBundles() { bundleNames = {CAssetBundlePath::COSTUMES}; }

Async<> CAssetBundleFileLoadTransaction::Excute_Transaction() {
    if (bundleNames.empty()) throw ResourceLoadException("the step has no package to load");
    CAssetService& service = CCoreServices::GetAssetService();
    service.Add_AssetBundle_To_LoadQueue(bundleNames);
    co_await service.ExcuteResourceLoading(true);
}

} // namespace game
