// Switches, either alone or in groups of which one is on.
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
    Value<bool> isOn;

    // The state. A layout sets the initial one.
    bool on = false;
    // The first is shown while the toggle is on, the second while it is off. Either may be null.
    Ref<Object> onObject, offObject;
    // If it is null, the parent's group is used, if there is one.
    Ref<class ToggleGroup> group;
    // The name of the sound of a tap, which is passed to the game.
    std::string sound;

    // The tints for the pictures of the toggle's states. They count only if `tints` is set.
    bool tints = false;
    Color normalColor, pressedColor{0xE0E0E0}, disabledColor{200, 200, 200, 128};

  private:
    void OnWake() override;
    void OnTap() override;
};

// Keeps exactly one of its toggles on, though all may be off at the start.
class ToggleGroup : public Component {
    COMPONENT(ToggleGroup)
  public:
    // Holds the index of the toggle that is on, or -1.
    Value<int> selected = -1;
    // Switches this toggle on; -1 switches all off.
    void Select(int index);
    // Lets a tap switch off the toggle that is on.
    bool canBeNone = false;

  private:
    friend class Toggle;
    void OnWake() override;
    void Join(Toggle& toggle);
    void SwitchOffAllBut(const Toggle* exception);
    // Updates Selected, once all toggles that a change affects have switched.
    void NotifySelection();
    std::vector<Ref<Toggle>> toggles;
};

} // namespace engine
