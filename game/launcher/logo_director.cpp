#include "game/launcher/logo_director.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/transaction_service.h"
#include "game/app/loading/ui_factory.h"
#include "game/app/loading/ui_transaction.h"
#include "game/common/types/ids.h"
#include "game/data/assets/asset_service.h"
#include "game/shared_ui/loading/scene_loading.h"

namespace game {

Async<> LogoDirector::Start_Enter() {
    QueueTransactions()->AddTransaction<CUITransaction>(CUIId::LOGO_UI);
    return CCoreServices::GetTransactionService().Excute();
}

// This runs half a second into the launcher scene, so it leaves the sounds alone.
void LogoDirector::Leave() {
    CUIFactory::DestroyUI(CUIId::LOGO_UI);
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
}

} // namespace game
