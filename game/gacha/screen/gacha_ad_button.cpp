#include "game/gacha/screen/gacha_ad_button.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"
#include "game/gacha/gacha_manager.h"
#include "game/media/sound_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/ads/ad_offer.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"

namespace game {

DESCRIBE(stADBtn, Component, FIELD(button, "."), FIELD(goDimm, "Dim"), FIELD(goTimer, "Adstime"), FIELD(timeValue, "Adstime/Text"),
         FIELD(count, "Adstime2"), FIELD(countText, "Adstime2/Text"));

void stADBtn::Hide() {
    cooldown.Unfollow();
    SetActive(false);
}

void stADBtn::Show(const GachaData& data) {
    product = data;
    cooldown.Unfollow();
    cooldown = {};
    SetActive(true);
    button->Bind(this, &Self::OnTap);
    goTimer->SetActive(false);
    count->SetActive(false);
    CheckLimitCondition();
}

void stADBtn::CheckLimitCondition() {
    CInappAdsManager::Row advert = CInappAdsManager::GetInappAdDatabyGachaIDX(product.z.index);
    if (!advert) return SetCanShowAD(false);
    if (advert->Advert_Limit_Type == AdLimitType::Count) {
        if (product.buy_cnt_user < advert->Limit_Value) ADBtnEnablebyCount(product.buy_cnt_user, advert->Limit_Value);
        else ADBtnDisablebyCount(product.buy_cnt_user, advert->Limit_Value);
        return;
    }
    if (product.remain_time < 1) return CanShowAdbyCoolTime();
    ADBtnDisablebyCooltime();
    SetADCooltime();
}

void stADBtn::SetCanShowAD(bool can) {
    CanShowAD = can;
    goDimm->SetActive(!can);
}

// An advert that is limited by a count.
void stADBtn::ShowCount(int used, long limit) {
    count->SetActive(true);
    countText->SetText(GetStringFormat("MemberStory_UI_008", limit - used, limit));
}

void stADBtn::ADBtnEnablebyCount(int used, long limit) {
    SetCanShowAD(true);
    ShowCount(used, limit);
    CorvaneLog::SendCorvaneLog_AD_View(AdPlacement::Gacha);
}

void stADBtn::ADBtnDisablebyCount(int used, long limit) {
    SetCanShowAD(false);
    ShowCount(used, limit);
}

// An advert that is limited by a cooldown.
void stADBtn::ADBtnEnablebyCooltime() {
    SetCanShowAD(true);
    goTimer->SetActive(true);
    timeValue->SetText(TimeTexts::GetHHMMSSTime(0.0));
}

void stADBtn::ADBtnDisablebyCooltime() {
    SetCanShowAD(false);
    goTimer->SetActive(true);
}

void stADBtn::SetADCooltime() { cooldown.Follow(CGachaManager::ADTimerName(product), product.remain_time, this, &Self::OnCooldownTick); }

void stADBtn::OnCooldownTick(const TimeStreamData& time) {
    if (time.IsEnd) CanShowAdbyCoolTime();
    else timeValue->SetText(TimeTexts::GetHHMMSSTime(double(SecondsLeft(time))));
}

void stADBtn::CanShowAdbyCoolTime() {
    ADBtnEnablebyCooltime();
    CorvaneLog::SendCorvaneLog_AD_View(AdPlacement::Gacha);
}

// A notice locks the button for less time than an advert.
Async<> stADBtn::OnTap() {
    CInappAdsManager::Row advert = CInappAdsManager::GetInappAdDatabyGachaIDX(product.z.index);
    if (advert && !CanShowAD) co_return co_await RealSeconds(LongRest); // The button shows the wait or the count itself.
    if (!IsWithinAdLimit(advert.get(), {.now_value = product.buy_cnt_user}, cooldown.HasTimeLeft())) {
        ShowAdLimitNotice();
        co_return co_await RealSeconds(ShortRest);
    }
    RunWhileAlive(OnClickGacha_AD(advert->ID, product.gdid));
    co_await RealSeconds(LongRest);
}

Async<> stADBtn::OnClickGacha_AD(long advertId, long productId) {
    if (!co_await WatchAdvert(advertId)) co_return;
    CSoundManager::PlayTouchSound();
    CGachaManager::Instance().SendGachaPacketbyAD(productId, CInappAdsManager::GetTransactionId());
}

} // namespace game
