// Three shop popups without a purchase of their own, and the slider block that goes with one of them.
#pragma once
#include "game/ui/popup/base_popup.h"

namespace game {
using namespace engine;

class SellSlider;

// Asks whether to recharge action points. Its buttons only answer.
class PopupBuyAP : public BasePopup {
    COMPONENT(PopupBuyAP)
  public:
    void Init();
    void SetSlotItem();
};

// The frame of a question for a count. It has no slider yet, so its value stays 0.
class PopupSellSlider : public BasePopup {
    COMPONENT(PopupSellSlider)
  public:
    void Init();

    int GetSliderValue() const { return SliderValue; }

  private:
    int SliderValue = 0;
};

class PopupSliderLayOut : public Component {
    COMPONENT(PopupSliderLayOut)
  public:
    const Value<int>& GetSliderValue() const;
    void SetSlider(int minimum, int maximum);

  private:
    Ref<SellSlider> sellSlider;
};

// Tells how a purchase can be withdrawn.
class PopupWithDraw : public Popup {
    POPUP(PopupWithDraw, WITHDRAW)
};

} // namespace game
