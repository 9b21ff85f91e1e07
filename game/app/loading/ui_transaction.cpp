#include "game/app/loading/ui_transaction.h"
#include "game/app/core/core_factories.h"
#include "game/app/loading/ui_factory.h"

namespace game {

Async<> CUITransaction::Excute_Transaction() { return CCoreFactories::GetUIFactory().LoadUI(index, bUseAssetbundle); }

} // namespace game
