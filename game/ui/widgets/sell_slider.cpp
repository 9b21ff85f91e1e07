/*
 * Keeps a whole count in step with a slider. The buttons change only the slider; its value then
 * reaches Show, which stores the count and writes it. The owner sets the range with SetSliderValue
 * and reads or watches SliderValue.
 */
#include "game/ui/widgets/sell_slider.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"

namespace game {

DESCRIBE(SellSlider, Component, FIELD(slider, "Slider"), FIELD(m_MinusBtn, "Minus"), FIELD(m_PlusBtn, "Plus"), FIELD(MinText, "MinText"),
         FIELD(MaxText, "MaxText"));

void SellSlider::OnWake() {
    slider->SetValue(1);
    slider->now.Bind(this, &Self::Show);
    m_MinusBtn->Bind(this, [this] { slider->SetValue(slider->now - 1); }); // The slider clamps the value.
    m_PlusBtn->Bind(this, [this] { slider->SetValue(slider->now + 1); });
}

void SellSlider::Show(float value) {
    // The cast drops the fraction, so a slider at 3.9 counts as 3.
    SliderValue = int(value);
    MinText->SetText(std::to_string(SliderValue));
}

void SellSlider::SetSliderValue(int min, int max) {
    slider->SetLimits(float(min), float(max));
    MaxText->SetText(std::to_string(max));
}

} // namespace game
