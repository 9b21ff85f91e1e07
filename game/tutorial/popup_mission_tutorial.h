// The tutorial that lies over the missions.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {
using namespace engine;

class Popup_MissionTutorial : public Popup {
    POPUP(Popup_MissionTutorial, MISSION_TUTORIAL)
  public:
    bool HasSkip() const { return false; } // its page now

    void DoSkip();
    void Process(int step); // begins there

    int CurrentStep = 300;
};

} // namespace game
