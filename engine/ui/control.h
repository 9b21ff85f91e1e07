// What a finger can use: buttons, switches, sliders. The nearest one above the topmost object at the place gets the finger;
// one that is switched off still keeps the taps on it from whatever lies below.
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

    // This is called when a finger comes down on the control.
    virtual void OnPress(Vec2) {}

    // This is called every frame while the finger rests, with the seconds so far.
    virtual void OnRest(double) {}

    // Returns true to claim the drag, so that no list scrolls.
    virtual bool OnDrag(Vec2) { return false; }

    // This is called when the finger lifts, leaves, or begins to drag a list.
    virtual void OnRelease() {}

    virtual void OnTap() {}

    // This is called for each key while the control has the focus. Enter taps it.
    virtual void OnKey(Key key);

    virtual void OnType(std::string_view) {}
};

} // namespace engine
