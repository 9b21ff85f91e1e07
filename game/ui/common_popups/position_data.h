// The end points and control points of a cubic Bezier path.
#pragma once
#include "engine/core/geometry.h"

namespace game {

// The points are in world coordinates, as MoveAlong takes them.
struct PositionData {
    engine::Vec2 StartPosition, StartControlPosition, EndControlPosition, EndPosition;
};

} // namespace game
