#include "game/gacha/screen/gacha_vip_button.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/gacha/gacha_canvas_manager.h"
#include "game/gacha/gacha_manager.h"
#include "game/media/sound_manager.h"
#include "game/ui/widgets/tap_pause.h"

namespace game {

DESCRIBE(GachaVipButton, Component, FIELD(timerName), FIELD(goOn, "Btn_On"), FIELD(goDefault, "Btn_On/default"),
         FIELD(goTime, "Btn_On/Time"), FIELD(price_on_default, "Btn_On/default/Price/Text"), FIELD(price_on_time, "Btn_On/Time/Price/Text"),
         FIELD(timer, "Btn_On/Time/Text"));

void GachaVipButton::Show(const GachaData& data) {
    product = data;
    bool isWaiting = product.in_active > 0;
    goOn->Bind(this, &Self::OnTap);
    goDefault->SetActive(!isWaiting);
    goTime->SetActive(isWaiting);
    (isWaiting ? price_on_time : price_on_default)->SetText(std::to_string(CGachaManager::GachaPrice(product)));
    if (isWaiting) wait.Follow(timerName, product.in_active, this, &Self::OnTick);
}

void GachaVipButton::OnTick(const TimeStreamData& time) {
    timer->SetText(TimeTexts::GetHHMMSSTime(double(SecondsLeft(time))));
    if (time.IsEnd) GachaCanvasManager::Instance()->ReloadSoon();
}

Async<> GachaVipButton::OnTap() {
    CSoundManager::PlayTouchSound();
    if (product.in_active <= 0) CGachaManager::Instance().GachaButtonClick(product);
    co_await TapPause(LongTapPause);
}

} // namespace game
