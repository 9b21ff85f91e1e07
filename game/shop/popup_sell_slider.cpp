/*
 * Shows the title and buttons of a question for a count, while a separate component hands a range
 * to its SellSlider and returns that slider's own value by reference, so a reader sees later
 * changes.
 */
#include "game/shop/popup_sell_slider.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "game/ui/widgets/sell_slider.h"

namespace game {

DESCRIBE(PopupSellSlider, BasePopup);
DESCRIBE(PopupSliderLayOut, Component, FIELD(sellSlider));

void PopupSellSlider::Init() {
    InitTitleLayout();
    InitButtonLayOut();
}

void PopupSellSlider::InitTitleLayout() { GetObject().Find("Box/Title")->SetActive(true); }

void PopupSellSlider::InitButtonLayOut() { m_ButtonLayOut->SetActive(true); }

const Value<int>& PopupSliderLayOut::GetSliderValue() const { return sellSlider->SliderValue; }

void PopupSliderLayOut::SetSlider(int minimum, int maximum) { sellSlider->SetSliderValue(minimum, maximum); }

} // namespace game
