// Asks whether to recharge action points. Its buttons only answer.
#pragma once
#include "game/ui/popup/base_popup.h"

namespace game {

class PopupBuyAP : public BasePopup {
    COMPONENT(PopupBuyAP)
  public:
    // Shows the item block and the buttons.
    void Init();
    // Empties the item block, and names the number of points in the message.
    void SetSlotItem();
};

} // namespace game
