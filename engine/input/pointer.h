// Touches on an object, told to whoever binds. They reach the topmost object at the place, then its ancestors.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"
#include "engine/core/value.h"

namespace engine {

struct Touch {
    int finger = 0;
    Vec2 place, began, moved; // in world canvas units; moved: since the last frame
    double seconds = 0; // since it began, in real time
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
    bool dragsAlone = false; // the list below does not scroll while this is dragged
};

} // namespace engine
