/*
 * Fills the frames of small shop popups and passes a slider's range and value between its owner
 * and the SellSlider. For action points, Init shows the buttons and SetSlotItem puts the question.
 */
#include "game/shop/plain_popups.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/system/defines.h"
#include "game/data/resources/strings.h"
#include "game/ui/popup/popup_value_amount.h"
#include "game/ui/widgets/sell_slider.h"

namespace game {

DESCRIBE(PopupBuyAP, BasePopup);
DESCRIBE(PopupSellSlider, BasePopup);
DESCRIBE(PopupSliderLayOut, Component, FIELD(sellSlider));
DESCRIBE(PopupWithDraw, Popup);

void PopupBuyAP::Init() {
    InitPopupItemSlotLayout();
    m_ButtonLayOut->SetActive(true);
}

// The slot area is emptied before the amount is shown, so a second call does not pile up old
// slots. The number in the question comes from the AP_CHARGE_COUNT setting.
void PopupBuyAP::SetSlotItem() {
    ObjectHelpers::DestroyAllChild(InitPopupItemSlotLayout());
    InitPopupValueAmount()->SetValueTypeEnable(POPUP_VALUE_AMOUNT_TYPE::Type1);
    SetMsg(GetStringFormat("Account_Feather_Recharge_Confirm", CDefines::GetConfigureValue(CONFIGURE_TYPE::AP_CHARGE_COUNT)));
}

void PopupSellSlider::Init() {
    Find<Text>("Box/Title/Text")->GetObject().Parent().SetActive(true);
    m_ButtonLayOut->SetActive(true);
}

const Value<int>& PopupSliderLayOut::GetSliderValue() const { return sellSlider->SliderValue; }

void PopupSliderLayOut::SetSlider(int minimum, int maximum) { sellSlider->SetSliderValue(minimum, maximum); }

} // namespace game
