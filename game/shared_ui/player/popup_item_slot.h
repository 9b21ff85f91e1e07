// Makes a standard popup one with a row of items.
#pragma once
#include "game/ui/popup/base_popup.h"

namespace game {

class PopupItemSlotLayOut;

class PopupItemSlot : public BasePopup {
    POPUP(PopupItemSlot, BASE_POPUP)
  public:
    Ref<PopupItemSlotLayOut> SetSlotItem(int count, int grade, std::string key, long resourceID);
};

} // namespace game
