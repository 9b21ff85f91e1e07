// Shows a value between two limits as a fill, and lets the player change it with or without a handle.
#pragma once
#include "engine/core/value.h"
#include "engine/ui/control.h"
#include "engine/ui/layout_group.h"

namespace engine {

class Slider : public Control {
    COMPONENT(Slider)
  public:
    // Sets the value, clamped to the limits.
    void SetValue(float value);
    void SetLimits(float minimum, float maximum);
    void SetFillColor(Color color);
    Tween SlideTo(float value, float seconds, Ease ease = DefaultEase);
    // Holds the value, and notifies of its changes.
    Value<float> now;
    Event<float> dragBegan, dragEnded;

    float value = 0, minimum = 0, maximum = 1;
    // Allows whole numbers only.
    bool whole = false;
    Axis axis = Axis::X;
    // Either may be null.
    Ref<Object> fill, handle;

  private:
    void OnWake() override;
    void OnPress(Vec2 position) override;
    bool OnDrag(Vec2 position) override;
    void OnRelease() override;
    // Places the fill and the handle.
    void UpdateAppearance();
    bool dragged = false;
};

} // namespace engine
