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

    bool IsUsable() const; // switched on, with all groups above it
    bool interactable = true;

  protected:
    friend class Gesture;
    friend class Input;

    virtual void OnPress(Vec2) {} // a finger rests on it from now on

    virtual void OnRest(double) {} // each frame from then on: for how many seconds

    virtual bool OnDrag(Vec2) { return false; } // true: this drag is its own, no list moves

    virtual void OnRelease() {} // lifted, gone elsewhere, or become the drag of a list

    virtual void OnTap() {}

    virtual void OnKey(Key key); // while it has the focus; "Enter" taps it

    virtual void OnType(std::string_view) {}
};

} // namespace engine
