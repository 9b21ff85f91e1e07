// A value between two limits, shown as a fill with or without a handle to drag.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout_group.h"

namespace engine {

class Slider : public Widget {
    COMPONENT(Slider)
  public:
    void SetValue(float value); // held between the limits
    void SetFillColor(Color color);
    Tween SlideTo(float value, float seconds, Ease ease = UsualEase);
    Value<float> Now;           // as it shows
    Event<float> DragBegan, DragEnded;

    float value = 0, minimum = 0, maximum = 1;
    bool whole = false;         // whole numbers only
    bool interactable = true;
    Axis axis = Axis::X;
    Ref<Object> fill, handle;   // either may be none

  private:
    friend class Input;
    void OnWake() override;
    void OnResize() override;
    void Show();
};

} // namespace engine
