// What the SDK wrapper needs of the launcher.
#include "game/app/core/director.h"
#include "game/common/types/ids.h"
#include "game/launcher/account/popup_account_link.h"
#include "game/launcher/account/popup_data_choice.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/login/auth_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/wrapper/launcher_steps.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/shown_popup.h"
#include "game/wiring/publisher/account_page.h"

namespace game {

// The scene is checked first, so outside the launcher the answer is NotInLauncher, whatever state
// the launcher manager still reports. States other than the two named ones count as Other.
LauncherSteps::Phase LauncherSteps::CurrentPhase() {
    if (CDirector::GetCurrentSceneID() != CSceneId::LAUNCHER) return Phase::NotInLauncher;
    switch (CLauncherManager::GetLauncherState()) {
        case LAUNCHER_MGR_STATE::AUTH_ENTER: return Phase::SignIn;
        case LAUNCHER_MGR_STATE::MAIN_TITLE: return Phase::Title;
        default: return Phase::Other;
    }
}

void LauncherSteps::StartSignIn() { CAuthManager::SignCorvaneSDK(); }

void LauncherSteps::CheckAccount() { CAuthManager::SignCompleted(); }

void LauncherSteps::CheckServer() { CAuthManager::WhetherServerChecked(); }

bool LauncherSteps::IsRealNameVerified() { return CAuthManager::Instance()->ChinaRNAuth == CAuthManager::RealNameVerified; }

// Writes the same field that IsRealNameVerified reads, so the new answer holds at once for every
// user of the auth manager.
void LauncherSteps::SetRealNameVerified() { CAuthManager::Instance()->ChinaRNAuth = CAuthManager::RealNameVerified; }

// A popup that is already on screen is reused, so a second offer replaces the levels and nicknames
// in it instead of stacking another popup on top.
void LauncherSteps::OfferDataChoice(const SavedGame& linked, const SavedGame& current) {
    Ref<PopupDataChoice> popup = ShownPopup<PopupDataChoice>();
    if (!popup) popup = CommonPopups::ShowPopupDataChoice();
    popup->SetLoadDataInfo(linked.Level, linked.Nickname);
    popup->SetCurrentDataInfo(current.Level, current.Nickname);
}

// Both arguments are ignored. Outside the launcher the result goes to the account page, inside it
// to the account link popup. If the one in question is not open, nothing happens.
void CCorvaneSDK::ReAuthenticateGameCenter(int, bool) {
    if (LauncherSteps::CurrentPhase() == LauncherSteps::Phase::NotInLauncher) {
        if (Ref<OptionAccountUI> page = ShownAccountPage()) page->ReplaceGameCenterStatus();
    } else if (auto popup = ShownPopup<PopupAccountLink>()) {
        popup->CheckGameCenterAuthenticated();
    }
}

} // namespace game
