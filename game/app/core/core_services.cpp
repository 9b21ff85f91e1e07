/*
 * Fetches each service from the Stage by its type when asked, so nothing here owns or keeps one.
 */
#include "game/app/core/core_services.h"
#include "game/app/loading/transaction_service.h"
#include "game/app/loading/ui_service.h"
#include "game/data/assets/asset_service.h"

namespace game {

CUIService& CCoreServices::GetUIService() { return Stage::Get<CUIService>(); }

CAssetService& CCoreServices::GetAssetService() { return Stage::Get<CAssetService>(); }

CTransactionService& CCoreServices::GetTransactionService() { return Stage::Get<CTransactionService>(); }

} // namespace game
