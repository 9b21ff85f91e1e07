// The place in a film, and behind it how much of the film is there already.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Slider;
}

namespace game {
using namespace engine;

class VideoSeekBar : public Component {
    COMPONENT(VideoSeekBar)
  public:
    void SetValue(float value);
    float GetValue() const;
    void SetSecondaryValue(float value); // 0 to 1

  private:
    void OnWake() override { SetSecondaryValue(secondaryValue); }

    Ref<Object> handleRect;
    float secondaryValue = 0;
    Ref<Slider> mainSlider;
};

} // namespace game
