/*
 * Gives the launcher, login and popup classes small method bodies. Many do no more than report
 * their own name through NotBuilt; a few act, by showing the title, keeping the launcher's state
 * or closing a popup. That state is the shared part: the login writes it through SetLauncherState,
 * and the title's download watcher reads it with GetLauncherState.
 */
#include "game/app/core/core_services.h"
#include "game/app/loading/ui_service.h"
#include "game/common/not_built.h"
#include "game/common/types/ids.h"
#include "game/launcher/account/popup_account_link.h"
#include "game/launcher/account/popup_data_choice.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/login/auth_manager.h"
#include "game/launcher/popup_cdn.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

DESCRIBE(CLauncherManager, Component);
DESCRIBE(CLauncherCanvasManager, Component);

void CLauncherManager::Initialize() { // the title alone, until there is something behind it
    NotBuilt("CLauncherManager.Initialize");
    // The screen is enabled first, so that the fade-in has something to uncover.
    CCoreServices::GetUIService().EnableUI(CUIId::LAUNCHER);
    CStaticCanvas::Instance()->Fade->StartFadeAnim(FADE_TYPE::IN, 1);
}

// Destroys the whole object, with the other components on it.
void CLauncherManager::OnFinish() { GetObject().Destroy(); }

void CLauncherCanvasManager::OnPause(bool) { NotBuilt("CLauncherCanvasManager.OnPause"); }

DESCRIBE(PopupCDN, Popup);

void PopupCDN::Initialize(std::vector<std::string>) {}

Async<int> PopupCDN::SelectAsObservable() {
    NotBuilt("PopupCDN.SelectAsObservable");
    return 0;
}

// The state lives in the singleton, so these static calls need an Instance. The order of states is
// not checked here: any value replaces the last.
void CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE state) { Instance()->state = state; }

LAUNCHER_MGR_STATE CLauncherManager::GetLauncherState() { return Instance()->state; }

void CLauncherManager::EndPredownloadProcess() { NotBuilt("CLauncherManager.EndPredownloadProcess"); }

DESCRIBE(CAuthManager, Component);

void CAuthManager::OnStart() {}

void CAuthManager::SignCorvaneSDK() { NotBuilt("CAuthManager.SignCorvaneSDK"); }

void CAuthManager::SignCompleted() { NotBuilt("CAuthManager.SignCompleted"); }

// This works through the launcher's state alone: whoever reads it next finds CHECK_SERVER_STATUS.
void CAuthManager::WhetherServerChecked() { CLauncherManager::SetLauncherState(LAUNCHER_MGR_STATE::CHECK_SERVER_STATUS); }

void CAuthManager::OpenPressTouchAnyKey() { NotBuilt("CAuthManager.OpenPressTouchAnyKey"); }

void CAuthManager::LoadingTipStatus(bool) { NotBuilt("CAuthManager.LoadingTipStatus"); }

DESCRIBE(PopupDataChoice, Popup);
DESCRIBE(PopupAccountLink, Popup);

// The back key closes this popup without passing an answer to Close.
void PopupDataChoice::OnBackKeyPress() { Close(); }

void PopupAccountLink::OnBackKeyPress() { Close(); }

void PopupAccountLink::OnStart() {}

void PopupDataChoice::SetLoadDataInfo(std::string, std::string) { NotBuilt("PopupDataChoice.SetLoadDataInfo"); }

void PopupDataChoice::SetCurrentDataInfo(std::string, std::string) { NotBuilt("PopupDataChoice.SetCurrentDataInfo"); }

void PopupAccountLink::CheckGameCenterAuthenticated() { NotBuilt("PopupAccountLink.CheckGameCenterAuthenticated"); }

} // namespace game
