// Offers a new stock for a price, and shows the time until it comes for free.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
} // namespace engine

namespace game {
using namespace engine;

class PopupMsgLayOut;

class PopupShopMagicReset : public Popup {
    POPUP(PopupShopMagicReset)
  public:
    void Init();
    // Both values are in seconds. The popup stays open when its countdown ends.
    void SetUI(long serverTime, long secondsLeft);

    // The screen binds this button to its purchase.
    Ref<Button> OkButton;

  private:
    Async<> CountDown();
    bool SetTimer();

    std::int64_t EndTime = 0;
    Routine countdown;
    Ref<PopupMsgLayOut> txtRemain;
};

} // namespace game
