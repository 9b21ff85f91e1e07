// The layers above all screens. It lives as long as the game, and is where the back key and the application's pauses come in.
// Its start, the plugins, the notice and the app badge are defined in wiring/static_canvas.cpp.
#pragma once
#include "engine/core/stage.h"
#include "game/ui/canvas/network_loading.h"

namespace game {
using namespace engine;

class CFade;

class CStaticCanvas : public Component {
    COMPONENT(CStaticCanvas)
  public:
    static Ref<CStaticCanvas> Instance() { return Stage::Find<CStaticCanvas>(true); } // none before the first scene

    void SetSubPreProcessObject(); // the launcher begins: its texts are loaded, and the back key counts

    // Parts that come later. The first lies below all others, the second above them, and the third shows nothing.
    enum PLUGIN_TYPE { BACKGROUND_DOWNLOAD_PROGRESS, TUTORIAL_TOUCH_EFFECT, FACEBOOK_CREATE_OBJECT };

    void AddStaticCanvasPluginObject(PLUGIN_TYPE type); // nothing where it is there

    void LoadingActivate(bool active); // the loading screen; showing it closes all popups

    bool IsLoading() const { return loadingObject && loadingObject->IsActiveSelf(); }

    static bool IsNetworkLoading() { return NetworkLoadings::Instance().running > 0; } // NetworkLoading guards switch it on

    void SetRealTimeNotice(); // the server's notice as a toast, again and again until it ends

    void SetStaticCanvasGraphicRaycaster(bool on); // whether anything on it can be touched
    bool GetStaticCanvasGraphicRaycaster() const;

    void MovingAnotherBetweenMainLobbyEventSystemEnable(bool on) { SetStaticCanvasGraphicRaycaster(on); }

    Vec2 CurResolutionSize() const { return GetObject().GetSize(); }

    Ref<Object> ScreenRootObject; // of all layers, from below:
    Ref<Object> PopupLayer, RewardEffectLayer, MobilePopupLayer, toast_layer_object, touchFxControllerObject, networkLoadingObject,
        loadingObject, ErrorPopupLayer;
    Ref<Object> AfterimageLayer; // above them all: popups that have closed fade out here
    Ref<CFade> Fade;

  private:
    void OnWake() override;
    void OnStart() override;
    void OnFrame() override;
    void OnPause(bool paused) override;
    void NetworkLoadingActivate(int running);
    Async<> ShowNotice();
    Async<> ClearBadge();

    Routine notice, badge;
    bool bInitialSetting = false;
    bool pauseIsKnown = false; // to the pause manager
};

} // namespace game
