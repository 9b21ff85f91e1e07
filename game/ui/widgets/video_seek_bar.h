// A movie's seek bar, with a second fill for the part that is buffered. The program does not use it.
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
    // Sets the second fill, from 0 to 1.
    void SetSecondaryValue(float value);

  private:
    void OnWake() override { SetSecondaryValue(secondaryValue); }

    Ref<Object> handleRect;
    float secondaryValue = 0;
    Ref<Slider> mainSlider;
};

} // namespace game
