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
    // Returns null before the first scene.
    static Ref<CStaticCanvas> Instance() { return Stage::Find<CStaticCanvas>(true); }

    // Loads the launcher's texts and enables the back key. Only the first call does anything.
    void SetSubPreProcessObject();

    // The children of the screen root. The canvas's layout brings all but the tutorial's touch effect, the sign-in channel's
    // receiver and the download bar.
    enum PLUGIN_TYPE {
        POPUP_LAYER,
        REWARD_EFFECT_LAYER,
        MOBILE_POPUP_LAYER,
        TUTORIAL_TOUCH_EFFECT,
        FACEBOOK_CREATE_OBJECT,
        IOS_COMMUNICATE,
        BACKGROUND_DOWNLOAD_PROGRESS,
        LOADING,
        NOTIFICATIONS,
        TOUCH_FX_CONTROLLER,
        NETWORK_LOADING,
        ERROR_POPUP_LAYER
    };

    // Adds an object above the others; the download bar goes below them. A new popup layer takes over from the old one.
    // Any other plugin is added only if it is missing.
    void AddStaticCanvasPluginObject(PLUGIN_TYPE type);
    // Removes every "(Clone)" from the object's name.
    static void ReplaceCloneName(Ref<Object> object);
    // Disables the canvas component for one frame.
    Async<> ReflashCanvas();

    // Shows or hides the loading screen. Showing it closes all popups.
    void LoadingActivate(bool active);

    bool IsLoading() const { return loadingObject && loadingObject->IsActiveSelf(); }

    // Returns whether a NetworkLoading guard keeps the indicator on.
    static bool IsNetworkLoading() { return NetworkLoadings::Instance().running > 0; }

    // Shows the server's notice as a toast, and repeats it until its end time.
    void SetRealTimeNotice();

    // Enables or disables touch input for everything on this canvas.
    void SetStaticCanvasGraphicRaycaster(bool on);
    bool GetStaticCanvasGraphicRaycaster() const;

    void MovingAnotherBetweenMainLobbyEventSystemEnable(bool on) { SetStaticCanvasGraphicRaycaster(on); }

    Vec2 CurResolutionSize() const { return GetObject().GetSize(); }

    // The parent of the layers, which are listed here from bottom to top.
    Ref<Object> ScreenRootObject;
    Ref<Object> PopupLayer, RewardEffectLayer, MobilePopupLayer, toast_layer_object, touchFxControllerObject, networkLoadingObject,
        loadingObject, ErrorPopupLayer;
    // Closed popups fade out here, above all other layers.
    Ref<Object> AfterimageLayer;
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
    // The pause manager has been told of a pause and awaits the resume.
    bool pauseIsKnown = false;
};

} // namespace game
