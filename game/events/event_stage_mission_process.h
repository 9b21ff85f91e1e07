// Runs the pages of an event stage's card mission.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class EventStageMissionProcess : public Component {
    COMPONENT(EventStageMissionProcess)
  public:
    void Initialize();
};

} // namespace game
