// Glides its object to a target, slowing down and fading out on the way.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"

namespace game {
using namespace engine;

class PositionBehavior : public Component {
    COMPONENT(PositionBehavior)
  public:
    // Glides to the target and then waits for the delay. The speed is in units a frame.
    Async<> Move(float speed, float postDelay = 0, bool destroyOnComplete = false);

    // Starts Move without waiting for it.
    void MoveStart(float speed, float postDelay = 0, bool destroyOnComplete = false) {
        RunWhileShown(Move(speed, postDelay, destroyOnComplete));
    }

    // The target is in the parent's coordinates.
    Vec2 Target_Position;
};

} // namespace game
