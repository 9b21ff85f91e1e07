// The download list and the foreground download log the player's actions only when they were opened from the download centre.
#pragma once
#include "game/publisher/corvane_log.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

inline void LogIfDownloadCenterIsShown(const std::string& state, const std::string& tag = "") {
    if (CPopupManager::FindShowPopup(POPUP_TYPE::DOWNLOAD_CENTER)) CorvaneLog::SendCorvaneLog_DownloadCenter(state, tag);
}

} // namespace game
