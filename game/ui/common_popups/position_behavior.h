// Takes its object to another place: fast and full at first, slower and paler the nearer it comes.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"

namespace game {
using namespace engine;

class PositionBehavior : public Component {
    COMPONENT(PositionBehavior)
  public:
    Async<> Move(float speed, float postDelay = 0); // in units a frame; ends after the delay

    void MoveStart(float speed, float postDelay = 0) { Start(Move(speed, postDelay)); }

    Vec2 Target_Position; // in the parent
};

} // namespace game
