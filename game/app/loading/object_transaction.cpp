#include "game/app/loading/object_transaction.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"

namespace game {

CObjectTransaction::CObjectTransaction(std::vector<std::string> assetPathList) {
    for (std::string& path : assetPathList) CCoreServices::GetAssetService().Add_Object_LoadingQueue(std::move(path));
}

Async<> CObjectTransaction::Excute_Transaction() { return CCoreServices::GetAssetService().ExcuteResourceLoading(true); }

} // namespace game
