// Switches, alone or one of several.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"

namespace engine {

class Toggle : public Control {
    COMPONENT(Toggle)
  public:
    // Sets the state, and notifies only if it changes.
    void SetOn(bool on);
    // Holds the state that the toggle shows.
    Value<bool> IsOn;

    // This is the initial state.
    bool on = false;
    // Each is shown in its state. Either may be null.
    Ref<Object> onObject, offObject;
    // If it is null, the parent's group is used, if there is one.
    Ref<class ToggleGroup> group;

    // The tints of the pictures that follow it. They count only where "tints" is set.
    bool tints = false;
    Color normalColor, pressedColor{0xE0E0E0}, disabledColor{200, 200, 200, 128};

  private:
    void OnWake() override;
    void OnTap() override;
};

// Keeps exactly one of its toggles on. At the start, none may be.
class ToggleGroup : public Component {
    COMPONENT(ToggleGroup)
  public:
    // Holds the index of the toggle that is on, or -1.
    Value<int> Selected = -1;
    // Switches this toggle on; -1 switches all off.
    void Select(int index);
    bool canBeNone = false;

  private:
    friend class Toggle;
    void OnWake() override;
    void Join(Toggle& toggle);
    void SwitchOffAllBut(const Toggle* one);
    void NotifySelection();
    std::vector<Ref<Toggle>> toggles;
};

} // namespace engine
