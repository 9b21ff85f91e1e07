// The story scene's screen.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class ScenarioSceneCanvasManager : public Component {
    COMPONENT(ScenarioSceneCanvasManager)
  public:
    bool isActiveEndPopup = false; // the player is asked whether to leave the story
};

class ScenarioSceneManager {
  public:
    static void BackPress(); // nothing without a story scene
};

} // namespace game
