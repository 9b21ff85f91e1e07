// Switches, alone or one of several.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/graphic.h"

namespace engine {

class Toggle : public Widget {
    COMPONENT(Toggle)
  public:
    void SetOn(bool on); // tells only of a real change
    Value<bool> IsOn;    // as it shows

    bool on = false;     // at the start
    bool interactable = true;
    Ref<Object> onObject, offObject; // shown by state; either may be none
    Ref<class ToggleGroup> group;

  private:
    friend class Input;
    void OnWake() override;
    void Tap();
};

class ToggleGroup : public Component { // one of its toggles is on, or none at the start
    COMPONENT(ToggleGroup)
  public:
    Value<int> Selected = -1; // its place among the toggles
    void Select(int index);
    bool canBeNone = false;

  private:
    friend class Toggle;
    void Chosen(Toggle& toggle);
    std::vector<Ref<Toggle>> toggles;
};

} // namespace engine
