#include "game/app/loading/asset_bundle_file_load_transaction.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/asset_paths.h"

namespace game {

Async<> CAssetBundleFileLoadTransaction::Excute_Transaction() {
    CAssetService& service = CCoreServices::GetAssetService();
    service.Add_AssetBundle_To_LoadQueue({CAssetBundlePath::COSTUMES});
    return service.ExcuteResourceLoading(true);
}

} // namespace game
