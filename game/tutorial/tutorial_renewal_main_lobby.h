// The tutorial that walks a new player through the lobby.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {

class TutorialRenewalMainLobby : public Popup {
    POPUP(TutorialRenewalMainLobby, TUTORIAL_MAINLOBBY)
  public:
    void SetForceStep(int shot);
};

} // namespace game
