// The phone's screen.
#pragma once
#include "engine/core/stage.h"
#include "game/phone/mobile_manager.h"

namespace game {
using namespace engine;

class CMobileCanvasManager : public Component {
    COMPONENT(CMobileCanvasManager)
  public:
    static Ref<CMobileCanvasManager> Instance() { return Stage::Find<CMobileCanvasManager>(true); } // none: the phone is not loaded

    void Show(MOBILE_POPUP_UI type);
    void HideMobilePopupUI();
    void BackEventProcess();
    void SetPaused(bool paused); // what plays on it
};

} // namespace game
