// Lets a mouse pinch and turn: its pointer is one finger, and a second one mirrors it about a point beside the press.
#pragma once
#include "engine/core/geometry.h"
#include <optional>

namespace engine {

class MousePinch {
  public:
    void Begin(Vec2 position);
    // These two do nothing unless a pinch has begun.
    void Move(Vec2 position);
    // Both fingers end as cancelled, so nothing is tapped.
    void End();

  private:
    std::optional<Vec2> centre;
};

} // namespace engine
