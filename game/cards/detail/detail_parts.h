// The repeated parts of the card detail view.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

// One of the four tab buttons.
class stCategoryTab : public Component {
    COMPONENT(stCategoryTab)
  public:
    void SetSelected(bool isSelected);

    Ref<Button> button;
    Ref<Object> goOn, goOff, goNew;
    Ref<Text> name;
};

// One of the four ability rows.
class stCardAbility : public Component {
    COMPONENT(stCardAbility)
  public:
    // Shows a value without an increase.
    void ShowValue(int value);
    // Shows the increase from one value to another, or nothing if there is none.
    void ShowIncrease(int from, int to);

    Ref<Text> ability, AddAbility, buffText;
    Ref<Object> goTweenAddValue, buffObj;
};

} // namespace game
