/*
 * Sets the package choice on the shared factory right before the load, because other steps may
 * have changed it.
 */
#include "game/app/loading/ui_transaction.h"
#include "game/app/core/core_factories.h"
#include "game/app/loading/ui_factory.h"

namespace game {

Async<> CUITransaction::Excute_Transaction() {
    CUIFactory& factory = CCoreFactories::GetUIFactory();
    factory.UseAssetbundle(bUseAssetbundle);
    return factory.LoadUI(index);
}

} // namespace game
