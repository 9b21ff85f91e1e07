// The tutorial that introduces the members' stories.
#pragma once
#include "game/ui/popup/popup.h"

namespace game {

class TutorialMemberStory : public Popup {
    POPUP(TutorialMemberStory, TUTORIAL_MEMBERSTORY)
  public:
    void SetForceStep(int shot);
};

} // namespace game
