/*
 * Opens the launcher's popups through CPopupManager, each with a callback that hands the popup to
 * its own set-up. The callers get the popup back, except for the server choice, which gives them
 * the awaited answer instead.
 */
#include "game/launcher/account/popup_account_link.h"
#include "game/launcher/account/popup_data_choice.h"
#include "game/launcher/account/popup_user_block.h"
#include "game/launcher/popup_cdn.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Async<int> CommonPopups::ShowPopupCDN(std::vector<std::string> data) {
    Ref<PopupCDN> popup = CPopupManager::SetPopupUI<PopupCDN>([&](PopupCDN& shown) { shown.Initialize(data); });
    // Without a popup the answer is 0 at once, the same index as a choice of the first server
    // type.
    return popup ? popup->SelectAsObservable() : Async<int>(0);
}

Ref<PopupDataChoice> CommonPopups::ShowPopupDataChoice() {
    return CPopupManager::SetPopupUI<PopupDataChoice>([](PopupDataChoice& popup) { popup.Init(); });
}

Ref<PopupAccountLink> CommonPopups::ShowPopupAccountLink(Callback backAction) {
    return CPopupManager::SetPopupUI<PopupAccountLink>([&](PopupAccountLink& popup) { popup.Init(backAction); });
}

Ref<PopupUserBlock> CommonPopups::ShowPopupUserBlock(double leftTime, int code) {
    return CPopupManager::SetPopupUI<PopupUserBlock>([=](PopupUserBlock& popup) { popup.Init(leftTime, code); });
}

} // namespace game
