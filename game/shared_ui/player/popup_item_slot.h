// The standard popup with a row of item slots.
#pragma once
#include "game/ui/popup/base_popup.h"

namespace game {

class PopupItemSlotLayOut;

class PopupItemSlot : public BasePopup {
    POPUP(PopupItemSlot)
  public:
    Ref<PopupItemSlotLayOut> SetSlotItem(int count, int grade, std::string key, long resourceID);
};

} // namespace game
