/*
 * Fills the buttons below the result and passes their taps on; it sends no request and spends
 * nothing itself. Show decides between two layouts: one paid button alone, or the other paid
 * button together with the advert and its text. The popup listens to PaidDrawWanted and
 * AdvertWatched and starts the draw.
 */
#include "game/quests/todaycondition/redraw_buttons.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/publisher/log_codes.h"
#include "game/quests/today_condition_data_manager.h"
#include "game/shared_ui/ads/ad_button.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(RedrawButtons, Component, FIELD(AgainButton, "AgainBtn"), FIELD(AgainButton_ad, "AgainBtn2"), FIELD(advert, "."),
         FIELD(AdRewakeText, "AdsText"));

static ADStateData AdState() {
    // Only the first state counts. Without one a default state is returned, so callers need no
    // null check.
    const auto& states = CTodayConditionDataManager::Instance().adStateDataList;
    return states && !states->list.empty() ? states->list.front() : ADStateData();
}

static void ShowDrawPrice(Ref<Button> button, const TodayConditionInfo& condition) {
    auto currency = CURRENCY_TYPE(condition.price_type);
    Ref<Text> label = button->Find<Text>("Price/Text");
    // A price in another currency is shown as a bare number, and the icons are left as they are.
    if (currency != CURRENCY_TYPE::GOLD && currency != CURRENCY_TYPE::GEM) return label->SetNumber(condition.price_value);
    button->GetObject().Find("Price/Icon/img")->SetActive(currency == CURRENCY_TYPE::GOLD);
    button->GetObject().Find("Price/Icon/img2")->SetActive(currency == CURRENCY_TYPE::GEM);
    ShowPrice(*label, currency, condition.price_value);
}

void RedrawButtons::OnWake() {
    AgainButton->Bind(this, &Self::OnPaidButton, LongRest);
    AgainButton_ad->Bind(this, &Self::OnPaidButton, LongRest);
    advert->Watched.Bind(this, [this](const std::string& transactionId) { AdvertWatched(transactionId); });
}

void RedrawButtons::Show(const TodayConditionInfo& condition) {
    IgnoreTapsAtFirst(GetObject()); // They appear by themselves after the reels, and gold is spent without a question.
    SetButtonLayout(CInappAdsManager::CheckAndShowAd(AdState().gdid));
    // Both buttons get the price, although only one of them is shown.
    ShowDrawPrice(AgainButton, condition);
    ShowDrawPrice(AgainButton_ad, condition);
}

void RedrawButtons::SetButtonLayout(bool hasAdvert) {
    AgainButton->SetActive(!hasAdvert);
    AgainButton_ad->SetActive(hasAdvert);
    AdRewakeText->SetActive(hasAdvert);
    if (hasAdvert) advert->Show(AdState(), AdPlacement::TodayCondition, "inappadtodayconditiontimer");
    else advert->Hide();
}

// The popup's handler takes no argument, so the value true tells it nothing.
void RedrawButtons::OnPaidButton() { PaidDrawWanted(true); }

} // namespace game
