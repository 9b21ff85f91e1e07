// Makes a standard popup one with a row of items.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {

class PopupItemSlotLayOut;

class PopupItemSlot : public Popup {
    POPUP(PopupItemSlot, BASE_POPUP)
  public:
    Ref<PopupItemSlotLayOut> SetSlotItem(int count, int grade, std::string key, long resourceID);
};

} // namespace game
