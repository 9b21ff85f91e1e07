// The base of buttons, toggles, sliders and other widgets that react to fingers. A touch goes to the nearest control
// at or above the topmost object at its position. A control that is not interactable still keeps touches from whatever lies below it.
#pragma once
#include "engine/ui/graphic.h"

namespace engine {

enum class Key;

class Control : public Widget {
    COMPONENT(Control)
  public:
    virtual void SetInteractable(bool on) { interactable = on; }

    // Returns whether the control and all groups above it are interactable.
    bool IsUsable() const;
    bool interactable = true;

  protected:
    friend class Gesture;
    friend class Input;

    // Called when a finger comes down on the control.
    virtual void OnPress(Vec2) {}

    // Called in every frame while the finger stays on the control, with the seconds since it came down.
    virtual void UpdateHold(double) {}

    // Returns true to claim the drag, so that no list scrolls.
    virtual bool OnDrag(Vec2) { return false; }

    // Called when the finger lifts, leaves the control, or begins to drag a list.
    virtual void OnRelease() {}

    virtual void OnTap() {}

    // Called for each key while the control has the focus. Enter taps it.
    virtual void OnKey(Key key);

    // Called with the text that is typed while the control has the focus.
    virtual void OnType(std::string_view) {}
};

} // namespace engine
