/*
 * Ties a slider to the stored volume of one kind of sound. The buttons store nothing themselves:
 * they move the slider, and OnMove, bound to its value, does the storing.
 */
#include "game/settings/screens/option_slider.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/settings/option_parameter.h"

namespace game {

DESCRIBE(OptionSlider, Component, FIELD(type), FIELD(slider, "Slider"), FIELD(_plusBtn, "Plus"), FIELD(_minusBtn, "Minus"));

void OptionSlider::SetUp(int maximum, int value) {
    slider->SetLimits(0, float(maximum));
    slider->SetValue(float(value));
}

float OptionSlider::GetSliderValue() const { return slider->value; }

void OptionSlider::OnWake() {
    SetUp(COptionParameter::OPTION_MAX_VOLUME, COptionParameter::GetSoundVolume(type));
    slider->now.Bind(this, &Self::OnMove);
    _plusBtn->Bind(this, [this] { slider->SetValue(GetSliderValue() + 1); });
    _minusBtn->Bind(this, [this] { slider->SetValue(GetSliderValue() - 1); });
}

void OptionSlider::OnMove(float volume) {
    _plusBtn->SetInteractable(volume < slider->maximum);
    _minusBtn->SetInteractable(volume > slider->minimum);
    // The slider can stand between whole numbers, which the cast cuts off: with 5 stored, a move
    // to 5.7 compares as 5 and stores nothing, while 6 is stored.
    if (int(volume) != COptionParameter::GetSoundVolume(type)) COptionParameter::SetSoundVolume(type, volume);
}

} // namespace game
