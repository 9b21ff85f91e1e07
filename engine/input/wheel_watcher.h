// Reports the mouse wheel to an object that scrolls by its own rules. A scroll view follows the wheel without it.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"

namespace engine {

class WheelWatcher : public Component {
    COMPONENT(WheelWatcher)
  public:
    // Raised with the notches by which the wheel was turned; they are positive away from the player.
    Event<float> rolled;
};

} // namespace engine
