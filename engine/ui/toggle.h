// Switches, alone or one of several.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"

namespace engine {

class Toggle : public Control {
    COMPONENT(Toggle)
  public:
    void SetOn(bool on); // tells only of a real change
    Value<bool> IsOn; // as it shows

    bool on = false; // at the start
    Ref<Object> onObject, offObject; // shown by state; either may be none
    Ref<class ToggleGroup> group; // none: its parent's, if that has one

    // The tints of the pictures that follow it. They count only where "tints" is set.
    bool tints = false;
    Color normalColor, pressedColor{0xE0E0E0}, disabledColor{200, 200, 200, 128};

  private:
    void OnWake() override;
    void OnTap() override;
};

class ToggleGroup : public Component { // one of its toggles is on, or none at the start
    COMPONENT(ToggleGroup)
  public:
    Value<int> Selected = -1; // its place among the toggles
    void Select(int index); // -1: none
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
