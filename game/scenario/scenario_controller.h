// Plays one story.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class ScenarioController : public Component {
    COMPONENT(ScenarioController)
  public:
    void Pause();
    void Resume();
    void EndScenario(int value); // -1: the player has left it
};

} // namespace game
