#include "game/gacha/screen/gacha_ad_button.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"
#include "game/gacha/gacha_manager.h"
#include "game/media/sound_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/social/ads/ad_offer.h"
#include "game/social/ads/inapp_ads_manager.h"
#include "game/ui/widgets/tap_pause.h"

namespace game {

DESCRIBE(GachaAdButton, Component, FIELD(button, "."), FIELD(goDimm, "Dim"), FIELD(goTimer, "Adstime"), FIELD(timeValue, "Adstime/Text"),
         FIELD(count, "Adstime2"), FIELD(countText, "Adstime2/Text"));

void GachaAdButton::Hide() {
    cooldown.Unfollow();
    SetActive(false);
}

void GachaAdButton::Show(const GachaData& data) {
    product = data;
    cooldown.Unfollow();
    cooldown = {};
    SetActive(true);
    button->Bind(this, &Self::OnTap);
    goTimer->SetActive(false);
    count->SetActive(false);
    SetCanShowAD(false);

    CInappAdsManager::Row advert = CInappAdsManager::GetInappAdDatabyGachaIDX(product.z.index);
    if (!advert) return;
    if (advert->Advert_Limit_Type == AdLimitType::Count) return ShowCount(advert->Limit_Value);
    goTimer->SetActive(true);
    if (product.remain_time < 1) CanShowAdbyCoolTime();
    else cooldown.Follow(CGachaManager::ADTimerName(product), product.remain_time, this, &Self::OnCooldownTick);
}

void GachaAdButton::SetCanShowAD(bool can) {
    CanShowAD = can;
    goDimm->SetActive(!can);
    if (can) CorvaneLog::SendCorvaneLog_AD_View(AdPlacement::Gacha);
}

void GachaAdButton::ShowCount(long limit) {
    count->SetActive(true);
    countText->SetText(GetStringFormat("MemberStory_UI_008", limit - product.buy_cnt_user, limit));
    SetCanShowAD(product.buy_cnt_user < limit);
}

void GachaAdButton::OnCooldownTick(const TimeStreamData& time) {
    if (time.IsEnd) CanShowAdbyCoolTime();
    else timeValue->SetText(TimeTexts::GetHHMMSSTime(double(SecondsLeft(time))));
}

void GachaAdButton::CanShowAdbyCoolTime() {
    timeValue->SetText(TimeTexts::GetHHMMSSTime(0.0));
    SetCanShowAD(true);
}

Async<> GachaAdButton::OnTap() {
    CSoundManager::PlayTouchSound();
    if (CanShowAD) {
        CInappAdsManager::Row advert = CInappAdsManager::GetInappAdDatabyGachaIDX(product.z.index);
        if (!IsWithinAdLimit(advert.get(), {.now_value = product.buy_cnt_user}, cooldown.HasTimeLeft())) {
            ShowAdLimitNotice();
            co_return co_await TapPause();
        }
        Run(OnClickGacha_AD(advert->ID, product.gdid));
    }
    co_await TapPause(LongTapPause);
}

Async<> GachaAdButton::OnClickGacha_AD(long advertId, long productId) {
    if (!co_await WatchAdvert(advertId)) co_return;
    CSoundManager::PlayTouchSound();
    CGachaManager::Instance().SendGachaPacketbyAD(productId, CInappAdsManager::GetTransactionId());
}

} // namespace game
