// Tells how a purchase can be withdrawn.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {

class PopupWithDraw : public Popup {
    POPUP(PopupWithDraw)
};

} // namespace game
