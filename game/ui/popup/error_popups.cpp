/*
 * Shows the popups for failed requests, client errors and required updates, and restarts the game
 * where it cannot go on. Network failures share two popups, one for retrying and one for
 * restarting, so several failed requests wait for the same answer. An open restart popup takes
 * precedence over a retry. Client errors and updates do not use that shared state.
 */
#include "game/ui/popup/error_popups.h"
#include "engine/device/device.h"
#include "game/app/core/restart.h"
#include "game/common/errors/error_code.h"
#include "game/common/singleton.h"
#include "game/data/resources/strings.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/restart_alert.h"

namespace game {
namespace {

// At most one of these popups is open. All who need it share it.
struct NetworkPopups : Singleton<NetworkPopups, Forgets::Nothing> {
    Ref<BasePopup> retry, restart;

    // Takes the shared field by reference, so the new popup is stored for later callers. If the
    // popup is already open it stays as it is, and the new message and button are dropped.
    static void Show(Ref<BasePopup>& popup, std::string message, std::string button) {
        if (CPopupManager::IsOpen(popup)) return;
        // Both popups use this type, so opening the restart popup first removes a retry popup that
        // is still showing.
        CPopupManager::RemovePopupType(POPUP_TYPE::NETWORK_ERROR);
        popup = CPopupManager::ShowOneButton(message, button, POPUP_TYPE::NETWORK_ERROR, true);
    }
};

} // namespace

// Returns whether the code says that a server could not be reached at all.
static bool IsForConnection(ERROR_CODE code) {
    using enum ERROR_CODE;
    return code == CDN_CONFIG_REQUEST_ERROR || code == TABLE_LIST_DOWNLOAD_REQUEST_ERROR || code == RESOURCES_LIST_DOWNLOAD_REQUEST_ERROR;
}

Async<> ErrorPopups::PacketRetryPopupByNetwrokError() {
    NetworkPopups& popups = NetworkPopups::Instance();
    if (CPopupManager::IsOpen(popups.restart)) { // The game is about to restart, so no request is sent again.
        co_await popups.restart->Answer();
        co_await End();
    }
    // If a retry popup is already open, this opens nothing and the caller awaits the answer to
    // that one.
    popups.Show(popups.retry, "Common_Server_Error_002", "Common_Server_Error_BTN_001");
    co_await popups.retry->Answer();
}

Async<> ErrorPopups::RestartGamePopupByNetworkError() {
    NetworkPopups& popups = NetworkPopups::Instance();
    popups.Show(popups.restart, "Common_Server_Error_006", "Common_Server_Error_BTN_0002");
    co_await RestartAfter(popups.restart);
    co_await End();
}

Async<> ErrorPopups::ShowClientErrorByCode(int code, std::string extra) {
    std::string number = std::to_string(code);
    // Code 12 with the extra "7" gives "12-7", shown in brackets on a line of its own. Without an
    // extra it is just "12".
    if (!extra.empty()) number += "-" + extra;
    const char* message = IsForConnection(ERROR_CODE(code)) ? "Error_Connection" : "Common_Server_Error_006";
    // The message is looked up here because the number has to be appended to the finished text,
    // which is no longer a string key.
    co_await AlertAndRestart(GetString(message) + "\n(" + number + ")");
    co_await End();
}

Async<> ErrorPopups::FirstPatchRetryPopup(std::string messageKey) { return CPopupManager::AlertAsObservable(messageKey); }

Async<> ErrorPopups::ShowClientUpdatePopup(std::string marketUrl, bool isForceUpdate) {
    if (isForceUpdate) co_await CPopupManager::ConfirmAsObservable("Common_Launcher_NeedUpdate", "", "Common_Cancel", "Common_OK");
    else co_await CPopupManager::ConfirmAsObservable("Common_Launcher_NeedUpdateLater", "", "Common_Close", "Button_Move_Store");
    // Reached after either question has completed. The address is opened before the restart is
    // requested.
    Device::Instance().Open(marketUrl);
    RestartGame();
    co_await End();
}

} // namespace game
