// A slider for a count, with a minus and a plus button.
#pragma once
#include "engine/core/value.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class SellSlider : public Component {
    COMPONENT(SellSlider)
  public:
    // Sets the smallest and the largest count.
    void SetSliderValue(int min, int max);
    Value<int> SliderValue;

  private:
    void OnWake() override;
    void Show(float value);
    Ref<Slider> slider;
    Ref<Button> m_MinusBtn, m_PlusBtn;
    // They show the chosen count and the maximum.
    Ref<Text> MinText, MaxText;
};

} // namespace game
