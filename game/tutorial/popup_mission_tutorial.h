// The tutorial that lies over the missions.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class Popup_MissionTutorial : public Component {
    COMPONENT(Popup_MissionTutorial)
  public:
    bool HasSkip() const { return false; } // its page now
    void DoSkip();
};

} // namespace game
