// A value between two limits, shown as a fill with or without a handle to drag.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"
#include "engine/ui/layout_group.h"

namespace engine {

class Slider : public Control {
    COMPONENT(Slider)
  public:
    void SetValue(float value); // held between the limits
    void SetLimits(float minimum, float maximum);
    void SetFillColor(Color color);
    Tween SlideTo(float value, float seconds, Ease ease = UsualEase);
    Value<float> Now; // as it shows
    Event<float> DragBegan, DragEnded;

    float value = 0, minimum = 0, maximum = 1;
    bool whole = false; // whole numbers only
    Axis axis = Axis::X;
    Ref<Object> fill, handle; // either may be none

  private:
    void OnWake() override;
    void OnPress(Vec2 place) override;
    bool OnDrag(Vec2 place) override;
    void OnRelease() override;
    void Show();
    bool dragged = false;
};

} // namespace engine
