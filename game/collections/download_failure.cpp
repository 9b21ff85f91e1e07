/*
 * Sorts a failed download by its exception type, then by the network state, to choose which
 * message appears, if any.
 */
#include "game/collections/download_failure.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/queue/network_state_change_listener.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

void ReportDownloadFailure(std::exception_ptr failure) {
    if (IsFailure<UserCancelException>(failure)) return;
    // Tested before the network, so a full device is reported as such even when offline.
    if (IsFailure<NotEnoughFreeSpaceException>(failure)) CPopupManager::NotEnoughFreeSpace();
    else if (!NetworkStateChangeListener::Instance()->CanUseNetwork) CPopupManager::Alert("Download_UI_015");
}

} // namespace game
