/*
 * Shows a product on one of two faces, chosen by its in_active value, and passes taps on to the
 * gacha manager. Show comes first: it stores the product and the flag that OnTap reads, and starts
 * the countdown for a product that must wait.
 */
#include "game/gacha/screen/gacha_vip_button.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/gacha/gacha_canvas_manager.h"
#include "game/gacha/gacha_manager.h"

namespace game {

DESCRIBE(stUIVIPBtn, Component, FIELD(timerName), FIELD(goOn, "Btn_On"), FIELD(goDefault, "Btn_On/default"), FIELD(goTime, "Btn_On/Time"),
         FIELD(price_on_default, "Btn_On/default/Price/Text"), FIELD(price_on_time, "Btn_On/Time/Price/Text"),
         FIELD(timer, "Btn_On/Time/Text"));

void stUIVIPBtn::Show(const GachaData& data) {
    product = data;
    // Zero and negative values both mean that the product can be drawn; with 30 the timed face
    // appears and taps do nothing.
    _isCanVipGacha = product.in_active <= 0;
    goOn->Bind(this, &Self::OnTap, LongRest);
    goDefault->SetActive(_isCanVipGacha);
    goTime->SetActive(!_isCanVipGacha);
    Ref<Text> price = _isCanVipGacha ? price_on_default : price_on_time;
    price->SetText(std::to_string(CGachaManager::GachaPrice(product)));
    if (!_isCanVipGacha) GetTimeStream();
}

void stUIVIPBtn::GetTimeStream() { wait.Follow(timerName, product.in_active, this, &Self::OnTick); }

void stUIVIPBtn::OnTick(const TimeStreamData& time) {
    timer->SetText(TimeTexts::GetDDHHMMSSTime(TimeSpan::FromSeconds(double(SecondsLeft(time)))));
    // The flag stays as it is until Show runs again with new data.
    if (time.IsEnd) GachaCanvasManager::Instance()->ReloadSoon();
}

void stUIVIPBtn::OnTap() {
    if (_isCanVipGacha) CGachaManager::Instance().GachaButtonClick(product);
}

} // namespace game
