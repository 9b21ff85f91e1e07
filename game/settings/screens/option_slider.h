// A volume: its slider, and a button for each of its ends that moves it by one.
#pragma once
#include "engine/core/component.h"
#include "game/media/sound_type.h"

namespace engine {
class Button;
class Slider;
} // namespace engine

namespace game {

class OptionSlider : public Component {
    COMPONENT(OptionSlider)
  public:
    void SetUp(int maximum, int value);
    float GetSliderValue() const;

  private:
    void OnWake() override;
    void OnMove(float volume);
    // The kind of sound, which the layout sets.
    SOUND_TYPE type{};
    Ref<Slider> slider;
    Ref<Button> _plusBtn, _minusBtn;
};

} // namespace game
