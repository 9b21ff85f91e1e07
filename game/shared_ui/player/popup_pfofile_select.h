// The popup for choosing a profile picture. The choice itself is made on a card's page, and this says so.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {

class PopupPfofileSelect : public Popup {
    POPUP(PopupPfofileSelect, USERINFO_PROFILE_SELECT)
};

} // namespace game
