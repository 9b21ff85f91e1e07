// Where things of the screen stand, and how they get elsewhere.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"

namespace game {
using namespace engine;

class PositionBehavior : public Component { // glides to its target, slower and paler the nearer it is
    COMPONENT(PositionBehavior)
  public:
    Async<> Move(float speed, float postDelay = 0, bool destroy = false); // in units a frame
    Vec3 Target_Position;                                                 // in the parent
};

struct PositionData { // the ends and the control points of a curved path
    Vec3 StartPosition, StartControlPosition, EndPosition, EndControlPosition;
};

} // namespace game
