/*
 * Asks the player a two-button question and opens the account link popup only on a yes. The second
 * function puts a check in front, so a player with a connected channel is asked nothing.
 */
#include "game/shared_ui/helpers/account_link_offer.h"
#include "game/publisher/corvane_sdk.h"
#include "game/settings/alram_manager.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

Async<> OfferAccountLink() {
    // Lives in the coroutine's frame, so it lasts until the answer has come.
    AlarmsHeldBack alarms; // Whoever opened a message would never be asked again.
    Ref<BasePopup> offer = CPopupManager::ShowTitleNotice("Account_Link_Popup_Title", "Account_Link_Popup_Desc", ButtonLayOutType::TWO,
                                                          "Account_Link_Popup_DoLater", "Account_Link_Popup_DoNow");
    // Without a popup there is no answer to await.
    if (!offer) co_return;
    if (co_await offer->Confirmed()) CommonPopups::ShowPopupAccountLink();
}

Async<> OfferAccountLinkIfUnlinked() {
    if (!CCorvaneSDK::isChannelConnect()) co_await OfferAccountLink();
}

} // namespace game
