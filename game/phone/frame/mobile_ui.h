// The base of the phone's screens and sub-screens.
#pragma once
#include "engine/core/object.h"
#include "game/phone/mobile_manager.h"

namespace game {
using namespace engine;

class MobileUI : public Component {
    COMPONENT(MobileUI)
  public:
    // Activates the screen.
    virtual void Show() { SetActive(true); }

    // Shows the screen with what its opener has to tell it. The default ignores the parameter.
    virtual void Show(const MobileAnswer& param);

    virtual void Hide() { SetActive(false); }

    // The back key does not come here: it runs the content manager's stack of back handlers.
    virtual void OnBackProcess() {}

    // Tells the screen that the pause popup has opened, or that the player goes on.
    virtual void SetPaused(bool) {}

    MOBILE_UI_TYPE TypeMobileUI = MOBILE_UI_TYPE::NULL_;
    MOBILE_POPUP_UI TypeMobilePopUI = MOBILE_POPUP_UI::NONE;
};

// The wait screen of a paid reset.
class MobileResetLoadingUI : public MobileUI {
    COMPONENT(MobileResetLoadingUI)
};

} // namespace game
