#include "game/ui/canvas/static_canvas.h"
#include "engine/input/input.h"
#include "engine/ui/graphic.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/internal_data_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/pause/pause_manager.h"
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {

DESCRIBE(CStaticCanvas, Component, FIELD(ScreenRootObject, "Screen"), FIELD(PopupLayer, "Screen/PopupLayer"),
         FIELD(RewardEffectLayer, "Screen/RewardEffectLayer"), FIELD(MobilePopupLayer, "Screen/MobilePopupLayer"),
         FIELD(toast_layer_object, "Screen/ToastLayer"), FIELD(touchFxControllerObject, "Screen/TouchFxController"),
         FIELD(networkLoadingObject, "Screen/NetworkLoading"), FIELD(loadingObject, "Screen/loading"),
         FIELD(ErrorPopupLayer, "Screen/ErrorPopupLayer"), FIELD(AfterimageLayer, "AfterimageLayer"), FIELD(Fade, "Fade"));

void CStaticCanvas::OnWake() {
    Input::SetManyFingers(false);
    NetworkLoadings::Instance().running.Bind(this, &CStaticCanvas::NetworkLoadingActivate);
}

void CStaticCanvas::SetSubPreProcessObject() {
    if (std::exchange(bInitialSetting, true)) return;
    CInternalDataManager::RxPreload();
}

void CStaticCanvas::SetStaticCanvasGraphicRaycaster(bool on) { GetObject().Get<Canvas>()->touchable = on; }

bool CStaticCanvas::GetStaticCanvasGraphicRaycaster() const { return GetObject().Get<Canvas>()->touchable; }

// The loading screen, and the indicator: that one is counted, for a request may end while another is under way.
void CStaticCanvas::LoadingActivate(bool active) {
    if (CSharedParameter::Instance().isRestartApplication) return;
    loadingObject->SetActive(active);
    if (!active) return;
    CPopupManager::RemoveAllPopup();
    CPopupManager::RemoveMobileNoti();
}

void CStaticCanvas::NetworkLoadingActivate(int running) { networkLoadingObject->SetActive(running > 0); }

// The back key, and the application in the background.
void CStaticCanvas::OnFrame() {
    if (bInitialSetting && Input::IsPressed(Key::Back) && !Fade->isFadeing) NavigationManager::BackEventProcess();
}

void CStaticCanvas::OnPause(bool paused) {
    const CSharedParameter& shared = CSharedParameter::Instance();
    int scene = shared.CurrentScene;
    bool canPause = scene != CSceneId::LOGO_SCENE && !shared.isRestartApplication;
    bool isPlaying = canPause && scene != CSceneId::LAUNCHER;
    if (paused ? canPause && !IsLoading() : pauseIsKnown) { // whoever was paused resumes, whatever has come meanwhile
        pauseIsKnown = paused;
        CPauseManager::ShowPausePopup(paused);
    }
    badge.Stop();
    if (!paused && isPlaying && shared.IsSessionOn) badge = ClearBadge();
}

} // namespace game
