/*
 * Remembers just the paths that the asset service accepted, so the destructor leaves alone those
 * that it turned down.
 */
#include "game/app/loading/object_transaction.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"

namespace game {

CObjectTransaction::CObjectTransaction(CTransactionInfo info) : assetService(&CCoreServices::GetAssetService()) {
    // The single path goes in front of the list: "a" with {"b", "c"} queues a, b, c.
    if (!info.assetPath.empty()) info.assetPathList.insert(info.assetPathList.begin(), info.assetPath);
    for (std::string& path : info.assetPathList)
        if (assetService->Add_Object_LoadingQueue(path)) queued.push_back(std::move(path));
}

CObjectTransaction::~CObjectTransaction() {
    if (!assetService) return;
    for (const std::string& path : queued) assetService->RemoveFromLoadingQueue(path);
}

Async<> CObjectTransaction::Excute_Transaction() { return assetService->ExcuteResourceLoading(true); }

} // namespace game
