// The ways to the platform's leaderboard and achievements, behind one button.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Button;
}

namespace game {
using namespace engine;

class GameCentreLinks : public Component {
    COMPONENT(GameCentreLinks)
  private:
    void OnWake() override;
    Async<> Toggle();
    // Sets the gap between the buttons of the row.
    void SetGap(double gap);
    Ref<Button> GooglePlay, GPLeaderBoard, GPAchievement;
    bool isOpen = false;
};

} // namespace game
