#include "game/ui/popup/restart_alert.h"
#include "game/app/core/restart.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Async<> AlertAndRestart(std::string message) {
    Ref<Popup> alert = CPopupManager::Alert(message, "Common_OK");
    co_await Until([alert] { return !CPopupManager::IsOpen(alert); });
    RestartGame();
}

} // namespace game
