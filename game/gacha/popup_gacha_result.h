// Shows what was drawn, behind a film.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {

class PopupGachaResult : public Popup {
    POPUP(PopupGachaResult, GACHA_RESULT)
  public:
    void PauseVideo(bool pause);
};

} // namespace game
