// Touches on an object, told to whoever binds. They reach the topmost object at the place, then its ancestors.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"
#include "engine/core/value.h"

namespace engine {

struct Touch {
    int finger = 0;
    // These are in world canvas units; `moved` is the movement since the last frame.
    Vec2 place, began, moved;
    // This is the real time since the touch began.
    double seconds = 0;
};

// For whoever else wants to know: every tap on its object, after the button's own handler, and also while the button is off.
class TapWatcher : public Component {
    COMPONENT(TapWatcher)
  public:
    Event<int> Tapped;
};

class PointerEvents : public Component {
    COMPONENT(PointerEvents)
  public:
    Event<Touch> Down, Up, Clicked, Entered, Left, DragBegan, Dragged, DragEnded;
    // Keeps the list below from scrolling while this object is dragged.
    bool dragsAlone = false;
};

} // namespace engine
