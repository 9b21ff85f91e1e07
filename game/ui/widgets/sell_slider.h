// How many: a slider with a button at each end.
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
    void SetSliderValue(int min, int max); // the limits
    Value<int> SliderValue;

  private:
    void OnWake() override;
    void Show(float value);
    Ref<Slider> slider;
    Ref<Button> m_MinusBtn, m_PlusBtn;
    Ref<Text> MinText, MaxText; // what is chosen, and the most there is
};

} // namespace game
