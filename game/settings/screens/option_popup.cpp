/*
 * Shows the page of the selected tab and passes the back key to the layer that is open.
 * SwitchingTab only selects a tab; the pages themselves change in ShowPage, which OnWake binds to
 * the selection.
 */
#include "game/settings/screens/option_popup.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/settings/screens/option_account_ui.h"
#include "game/settings/screens/option_notification.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE OptionPopup::Kind = POPUP_TYPE::OPTION_POPUP;
DESCRIBE(OptionPopup, Popup, FIELD(tabs, "Box/Tabs"), FIELD(gamePage, "Box/Game"), FIELD(accountPage, "Box/Account"),
         FIELD(notifications, "Notification"), FIELD(account, "Box/Account/AccountContent"), FIELD(ok, "Box/Ok/OkBtn"),
         METHOD(OpenNotification));

constexpr int GameTab = 0, AccountTab = 1;

void OptionPopup::OnWake() {
    tabs->selected.BindChanges(this, &OptionPopup::ShowPage);
    ok->Bind(this, [this] { Close(); });
}

void OptionPopup::SwitchingTab(bool isGame) { tabs->Select(isGame ? GameTab : AccountTab); }

void OptionPopup::ShowPage(int tab) {
    CSoundManager::PlayEffect(SE_BTN_Tab);
    gamePage->SetActive(tab == GameTab);
    accountPage->SetActive(tab == AccountTab);
}

void OptionPopup::OpenNotification() { notifications->Open(); }

void OptionPopup::OnBackKeyPress() {
    // One press closes one layer: with the card zoomed and the notification page open, the first
    // press only zooms out the card, the second closes the page, and the third closes the popup.
    if (account->IsZoom()) account->ZoomOutMembershipCard();
    else if (notifications->IsOpen()) notifications->Close();
    else Close();
}

} // namespace game
