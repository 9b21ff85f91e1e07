/*
 * Turns a media error into its name, logs that with the file, and shows it under the general
 * message until the alert closes.
 */
#include "game/media/media_alert.h"
#include "game/data/resources/strings.h"
#include "game/publisher/corvane_log.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Async<> ShowMediaError(MediaError error, std::string file, MediaKind kind) {
    std::string name = NameOf(NamesOf(error), long(error));
    // Sent before the wait, so the log does not depend on the player's answer.
    CorvaneLog::SendCorvaneLog_PlayerError(name, file, kind == MediaKind::Film);
    std::string message = GetString("Common_Server_Error_006") + "\n(" + name + ")";
    co_await CPopupManager::AlertAsObservable(message, "Common_Server_Error_BTN_0002", "", POPUP_TYPE::NETWORK_ERROR, true);
}

} // namespace game
