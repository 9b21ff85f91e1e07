// A question for a count, and the slider block that can go with one.
#pragma once
#include "game/ui/popup/base_popup.h"

namespace game {

class SellSlider;

// The frame of the question. It has no slider, so a range has no effect and its value stays 0.
class PopupSellSlider : public BasePopup {
    COMPONENT(PopupSellSlider)
  public:
    // Shows the title and the buttons.
    void Init();

    // These two take the range of the count.
    void SetData(int /*maximum*/) {}

    void SetSlider(int /*minimum*/, int /*maximum*/) {}

    int GetSliderValue() const { return SliderValue; }

  private:
    void InitTitleLayout();
    void InitButtonLayOut();

    int SliderValue = 0;
};

class PopupSliderLayOut : public Component {
    COMPONENT(PopupSliderLayOut)
  public:
    const Value<int>& GetSliderValue() const;
    // Sets the slider's range and its labels.
    void SetSlider(int minimum, int maximum);

  private:
    Ref<SellSlider> sellSlider;
};

} // namespace game
