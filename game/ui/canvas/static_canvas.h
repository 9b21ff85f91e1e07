// The layers above all screens. Lives as long as the game.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"

namespace engine {
class Canvas;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CFade;
class TimeStream;

class CStaticCanvas : public Component {
    COMPONENT(CStaticCanvas)
  public:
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
        ERROR_POPUP_LAYER,
    };

    static Ref<CStaticCanvas> Instance() { return Stage::Find<CStaticCanvas>(true); }
    void SetSubPreProcessObject(); // builds the layers, once
    void AddStaticCanvasPluginObject(PLUGIN_TYPE type);

    void LoadingActivate(bool active); // the loading screen; showing it closes all popups
    bool IsLoading() const;
    static bool IsNetworkLoading();

    void SetRealTimeNotice();   // the server's notice as a toast, again and again until it ends
    void SetTouchable(bool on); // everything on it
    bool IsTouchable() const;
    Vec2 CurResolutionSize() const;

    Ref<Object> ScreenRootObject, toast_layer_object;
    Ref<Object> PopupLayer, RewardEffectLayer, MobilePopupLayer, ErrorPopupLayer;
    Ref<Object> loadingObject, networkLoadingObject, touchFxControllerObject;
    Ref<CFade> Fade;
};

class NetworkLoading { // the indicator shows, and takes every tap, while any of these lives
  public:
    [[nodiscard]] NetworkLoading();

  private:
    Hold hold;
};

} // namespace game
