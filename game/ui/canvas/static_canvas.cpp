#include "game/ui/canvas/static_canvas.h"
#include "engine/input/input.h"
#include "engine/text/utf.h"
#include "engine/ui/graphic.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/internal_data_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/common_popups/popup_exit.h"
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
    Input::SetMultiTouch(false);
    NetworkLoadings::Instance().running.Bind(this, &Self::NetworkLoadingActivate);
}

void CStaticCanvas::SetSubPreProcessObject() {
    if (std::exchange(bInitialSetting, true)) return;
    CInternalDataManager::RxPreload();
}

void CStaticCanvas::SetStaticCanvasGraphicRaycaster(bool on) { GetObject().Get<Canvas>()->touchable = on; }

bool CStaticCanvas::GetStaticCanvasGraphicRaycaster() const { return GetObject().Get<Canvas>()->touchable; }

void CStaticCanvas::ReplaceCloneName(Ref<Object> object) { object->SetName(Replaced(object->GetName(), "(Clone)", "")); }

Async<> CStaticCanvas::ReflashCanvas() {
    co_await Outlive(); // The canvas must come back even if the caller has gone.
    Ref<Canvas> canvas = GetObject().Get<Canvas>();
    canvas->SetEnabled(false);
    co_await NextFrame();
    canvas->SetEnabled(true);
}

// The loading screen and the network indicator. The indicator is counted, because requests may overlap.
void CStaticCanvas::LoadingActivate(bool active) {
    if (CSharedParameter::Instance().isRestartApplication) return;
    loadingObject->SetActive(active);
    if (!active) return;
    CPopupManager::RemoveAllPopup();
    CPopupManager::RemovePopup(Popup_Exit::Shown()); // The error layer is spared, but this asks about the screen that is left.
    CPopupManager::RemoveMobileNoti();
}

// A request often follows at once on another's answer. The indicator stays for it, as it would otherwise start its delay again,
// and a slow login would show nothing at all.
static Async<> HideUnlessRequestFollows(Ref<Object> indicator) {
    co_await NextFrame();
    if (indicator && !CStaticCanvas::IsNetworkLoading()) indicator->SetActive(false);
}

void CStaticCanvas::NetworkLoadingActivate(int running) {
    if (!networkLoadingObject) return; // It goes before the requests that end with the game.
    if (running > 0) networkLoadingObject->SetActive(true);
    else RunWhileAlive(HideUnlessRequestFollows(networkLoadingObject));
}

// The back key, and the application in the background.
void CStaticCanvas::OnFrame() {
    if (bInitialSetting && Input::IsPressed(Key::Back) && !Fade->isFadeing) NavigationManager::BackEventProcess();
}

static bool IsGameplayScene(int scene) {
    return scene == CSceneId::MAIN_PAGE_SCENE || scene == CSceneId::MAIN_STREAM_MAP_SCENE || scene == CSceneId::MAIN_STREAM_MISSION_SCENE ||
           scene == CSceneId::SCENARIO_SCNE;
}

void CStaticCanvas::OnPause(bool paused) {
    const CSharedParameter& shared = CSharedParameter::Instance();
    int scene = shared.CurrentScene;
    // The launcher has nothing to ask on return, but its music must not play in the background.
    bool canPause = scene != CSceneId::LOGO_SCENE && !shared.isRestartApplication;
    // Every pause that was passed on gets its resume, even if the loading screen has come up meanwhile.
    if (paused ? canPause && !IsLoading() : pauseIsKnown) {
        pauseIsKnown = paused;
        CPauseManager::ShowPausePopup(paused);
    }
    badge.Stop();
    if (!paused && IsGameplayScene(scene) && shared.IsSessionOn) badge = ClearBadge();
}

} // namespace game
