/*
 * Holds a restart back until the player has had a message to read.
 */
#include "game/ui/popup/restart_alert.h"
#include "game/app/core/restart.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Async<> RestartAfter(Ref<Popup> message) {
    // A null message counts as closed, so the restart still comes if the popup could not be
    // opened.
    co_await CPopupManager::WaitUntilClosed(message);
    RestartGame();
}

Async<> AlertAndRestart(std::string message) { return RestartAfter(CPopupManager::Alert(message)); }

} // namespace game
