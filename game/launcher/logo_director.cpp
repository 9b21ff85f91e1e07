#include "game/launcher/logo_director.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/transaction_service.h"
#include "game/app/loading/ui_transaction.h"
#include "game/common/types/ids.h"
#include "game/shared_ui/loading/scene_loading.h"

namespace game {

Async<> LogoDirector::Start_Enter() {
    QueueTransactions()->AddTransaction<CUITransaction>(CUIId::LOGO_UI);
    return CCoreServices::GetTransactionService().Excute();
}

void LogoDirector::Leave() { ReleaseScene({CUIId::LOGO_UI}); }

} // namespace game
