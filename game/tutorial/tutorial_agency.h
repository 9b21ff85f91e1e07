// The agency's tutorial.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {

class TutorialAgency : public Popup {
    POPUP(TutorialAgency, TUTORIAL_AGENCY)
  public:
    // A negative number shows no shot.
    void SetForceStep(int shot);
    void EndGame_1700_And_Start_1710();
};

} // namespace game
