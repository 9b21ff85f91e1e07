#include "game/app/loading/object_transaction.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"

namespace game {

CObjectTransaction::CObjectTransaction(std::vector<std::string> assetPathList) : assetService(&CCoreServices::GetAssetService()) {
    for (std::string& path : assetPathList)
        if (assetService->Add_Object_LoadingQueue(path)) queued.push_back(std::move(path));
}

CObjectTransaction::~CObjectTransaction() {
    if (!assetService) return;
    for (const std::string& path : queued) assetService->RemoveFromLoadingQueue(path);
}

Async<> CObjectTransaction::Excute_Transaction() { return assetService->ExcuteResourceLoading(true); }

} // namespace game
