// Events for the touches on an object. They go to the topmost object under the finger, or to its nearest ancestor that listens.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"
#include "engine/core/value.h"

namespace engine {

struct Touch {
    int finger = 0;
    // All three are in world canvas units. `moved` is the movement since the last frame.
    Vec2 position, startPosition, moved;
    // Counts the real time since the touch began.
    double seconds = 0;
};

// Reports every tap on its object, after the button's own handler has run, and also while the button is off.
class TapWatcher : public Component {
    COMPONENT(TapWatcher)
  public:
    // Raised with the finger's id.
    Event<int> tapped;
};

class PointerEvents : public Component {
    COMPONENT(PointerEvents)
  public:
    Event<Touch> down, up, clicked, entered, left, dragBegan, dragged, dragEnded;
    // Keeps the list below from scrolling while this object is dragged.
    bool dragsAlone = false;
};

} // namespace engine
