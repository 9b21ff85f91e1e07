// The way of something that flies across the screen: a curve from place to place, each with what bends it.
#pragma once
#include "engine/core/geometry.h"

namespace game {

struct PositionData { // in world places, as MoveAlong takes them
    engine::Vec2 StartPosition, StartControlPosition, EndControlPosition, EndPosition;
};

} // namespace game
