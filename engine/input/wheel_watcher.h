// The mouse wheel over an object that scrolls by its own rules. A scroll view follows the wheel without it.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"

namespace engine {

class WheelWatcher : public Component {
    COMPONENT(WheelWatcher)
  public:
    // Gives the notches by which the wheel was rolled; they are positive away from the player.
    Event<float> Rolled;
};

} // namespace engine
