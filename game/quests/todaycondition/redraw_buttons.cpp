#include "game/quests/todaycondition/redraw_buttons.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/publisher/corvane_log.h"
#include "game/quests/today_condition_data_manager.h"
#include "game/shared_ui/ads/ad_offer.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/shared_ui/helpers/shortage_notices.h"

namespace game {

DESCRIBE(RedrawButtons, Component, FIELD(AgainButton, "AgainBtn"), FIELD(AgainButton_ad, "AgainBtn2"), FIELD(AdButton, "AdsBtn"),
         FIELD(AdRewakeText, "AdsText"), FIELD(AdCounter, "Adstime"), FIELD(AdCounterText, "Adstime/String"),
         FIELD(AdCooltimer, "Adstime2"), FIELD(AdCooltimerText, "Adstime2/String"));

namespace {

ADStateData AdState() {
    const auto& states = CTodayConditionDataManager::Instance().adStateDataList;
    return states && !states->list.empty() ? states->list.front() : ADStateData();
}

void ShowDrawPrice(Ref<Button> button, const TodayConditionInfo& condition) {
    const auto currency = CURRENCY_TYPE(condition.price_type);
    Ref<Text> label = button->Find<Text>("Price/Text");
    if (currency != CURRENCY_TYPE::GOLD && currency != CURRENCY_TYPE::GEM) return label->SetNumber(condition.price_value);
    button->GetObject().Find("Price/Icon/img")->SetActive(currency == CURRENCY_TYPE::GOLD);
    button->GetObject().Find("Price/Icon/img2")->SetActive(currency == CURRENCY_TYPE::GEM);
    ShowPrice(*label, currency, condition.price_value);
}

} // namespace

void RedrawButtons::OnWake() {
    AgainButton->Bind(this, &Self::OnPaidButton, LongRest);
    AgainButton_ad->Bind(this, &Self::OnPaidButton, LongRest);
    AdButton->Bind(this, &Self::OnAdButton);
}

void RedrawButtons::OnDestroy() { cooldown.Stop(); }

void RedrawButtons::Show(const TodayConditionInfo& condition) {
    SetButtonLayout(CInappAdsManager::CheckAndShowAd(AdState().gdid));
    ShowDrawPrice(AgainButton, condition);
    ShowDrawPrice(AgainButton_ad, condition);
}

void RedrawButtons::SetButtonLayout(bool hasAdvert) {
    AgainButton->SetActive(!hasAdvert);
    AgainButton_ad->SetActive(hasAdvert);
    AdButton->SetActive(hasAdvert);
    AdRewakeText->SetActive(hasAdvert);
    AdCounter->SetActive(false);
    AdCooltimer->SetActive(false);
    if (hasAdvert) CheckLimitCondition();
}

// The advert's limit.
void RedrawButtons::CheckLimitCondition() {
    const ADStateData state = AdState();
    const CInappAdsManager::Row row = CInappAdsManager::GetInappAdData(state.gdid);
    const bool hasCooldown = row->Advert_Limit_Type == AdLimitType::Cooldown;
    AdCooltimer->SetActive(hasCooldown);
    AdCounter->SetActive(!hasCooldown);
    if (hasCooldown) return SetCooltime(state.remain_ts);

    long left = std::max(0L, row->Limit_Value - state.now_value);
    AdCounterText->SetText(GetStringFormat("MemberStory_UI_008", left, row->Limit_Value));
    SetAdButtonEnabled(left > 0);
}

void RedrawButtons::SetAdButtonEnabled(bool isEnabled) {
    AdButton->GetObject().Find("Dim")->SetActive(!isEnabled);
    AdButton->SetInteractable(isEnabled);
    if (isEnabled) CorvaneLog::SendCorvaneLog_AD_View(AdPlacement::TodayCondition);
}

void RedrawButtons::SetCooltime(long seconds) {
    cooldown.Start(seconds, AdCooltimerText, {this, [this] { SetCooltime(0); }});
    SetAdButtonEnabled(!cooldown.IsRunning());
}

// Taps.
void RedrawButtons::OnPaidButton() { PaidDrawWanted(true); }

// A notice locks the button for less time than an advert.
Async<> RedrawButtons::OnAdButton() {
    const ADStateData state = AdState();
    if (!IsWithinAdLimit(CInappAdsManager::GetInappAdData(state.gdid).get(), state, cooldown.IsRunning())) {
        ShowAdLimitNotice();
        co_return co_await RealSeconds(ShortRest);
    }
    RunWhileAlive(PlayAdvert(state.gdid));
    co_await RealSeconds(LongRest);
}

Async<> RedrawButtons::PlayAdvert(long gdid) {
    if (co_await WatchAdvert(gdid)) AdvertWatched(CInappAdsManager::GetTransactionId());
}

} // namespace game
