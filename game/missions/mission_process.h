// Runs the pages of a card mission of the group's story or of a member's.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class MissionProcess : public Component {
    COMPONENT(MissionProcess)
  public:
    void Initialize();
};

} // namespace game
