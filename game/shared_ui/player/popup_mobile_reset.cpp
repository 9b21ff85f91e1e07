/*
 * Asks for a payment in gems and reports the answer, without taking the gems itself. SetData comes
 * first: it stores the price, binds the gem counts and shows the phone's page. One of the other
 * setters may then switch to the agency's or the condition's page. OnOk compares the player's gems
 * with the stored price, and either closes with the agreeing answer or offers more gems.
 */
#include "game/shared_ui/player/popup_mobile_reset.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/defines.h"
#include "game/common/types/player_status.h"
#include "game/data/resources/strings.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

// The publisher's pages that list the odds.
constexpr int AgencyOddsLocation = 16, TodayConditionOddsLocation = 21;

const POPUP_TYPE PopupMobileReset::Kind = POPUP_TYPE::MOBILE_RESET;
// Some nodes are bound twice, once as an object to switch on and off and once as the text or
// button on it.
DESCRIBE(PopupMobileReset, Popup, FIELD(titleText, "Box/Message"), FIELD(objProbability, "Box/Probability"),
         FIELD(btnProbability, "Box/Probability"), FIELD(objInfoText, "Box/Info"), FIELD(InfoText, "Box/Info"),
         FIELD(objTimeCount, "Box/TimeCount"), FIELD(TimeCountText, "Box/TimeCount/Time"), FIELD(PriceText, "Box/Buttons/BtnOk/Text"),
         FIELD(payGemText, "Box/Gems/Pay/Count"), FIELD(freeGemText, "Box/Gems/Free/Count"), FIELD(guideText, "Box/Guide"),
         FIELD(btnClose, "Box/Buttons/BtnClose"), FIELD(btnOk, "Box/Buttons/BtnOk"));

void PopupMobileReset::OnWake() {
    btnClose->Bind(this, &Self::OnClose);
    btnOk->Bind(this, &Self::OnOk, ShortRest);
    btnProbability->Bind(this, &Self::OnProbability, ShortRest);
}

void PopupMobileReset::SetData(CURRENCY_TYPE currency, long price) {
    // This resets the page, so calling SetData after SetAgencyScheduleReset, for example, would
    // bring back the phone's question.
    SetPage(PAGED_POPUP::NONE, "Mobile_Selection_Reset_UI_Message");
    NeedCost = price;
    // Just the display is held at 0 or more. NeedCost keeps the price as given, and that is what
    // the gems are compared with.
    PriceText->SetNumber(std::max(0L, price));
    guideText->SetActive(currency == CURRENCY_TYPE::GEM);
    // The player may buy crystals over the popup.
    CPlayer::Instance().Gem_PAY.Bind(this, [this](long count) { payGemText->SetNumber(count); });
    CPlayer::Instance().Gem_FREE.Bind(this, [this](long count) { freeGemText->SetNumber(count); });
}

// Sets every part that depends on the page, so the pages can follow one another in any order. The
// odds button shows on both pages other than the phone's, the notice and the countdown on the
// condition's page alone.
void PopupMobileReset::SetPage(PAGED_POPUP page, const char* titleKey) {
    cur_paged_popup = page;
    titleText->SetText(GetString(titleKey));
    objProbability->SetActive(IsSchedule());
    objInfoText->SetActive(page == PAGED_POPUP::TODAYCONDITION);
    objTimeCount->SetActive(page == PAGED_POPUP::TODAYCONDITION);
}

void PopupMobileReset::SetAgencyScheduleReset() { SetPage(PAGED_POPUP::AGENCY, "Agency_Allchange_Cash"); }

// Shares the agency's page with SetAgencyScheduleReset, including its odds. Just the question
// differs.
void PopupMobileReset::SetAgencyScheduleImmediate() { SetPage(PAGED_POPUP::AGENCY, "Agency_Cash_Immediate"); }

void PopupMobileReset::SetTodayConditionReset() {
    SetPage(PAGED_POPUP::TODAYCONDITION, "TodayCondition_Reawake_Cash");
    InfoText->SetText(GetString("TodayCondition_Reawake_Cash_Notice"));
    // The countdown follows the shared timer while the popup is open. A time below 0 is shown as
    // 0.
    HUDTimerManager::Instance().TodayConditionTime.Bind(
        this, [this](long seconds) { TimeCountText->SetText(TimeTexts::GetHHMMSSTime(double(std::max(0L, seconds)))); });
}

// Having exactly the price is enough: with a price of 30, 30 gems pass and 29 don't.
bool PopupMobileReset::IsEnableReset() const { return CPlayer::GetStatusValue(PLAYER_STATUS::GEM) >= NeedCost; }

// On the phone's page, the request that follows shows the wait screen.
void PopupMobileReset::OnOk() {
    // FirstButton is the answer that Confirmed waits for. With too few gems the popup stays open
    // below the offer, so the player can press OK again after buying, and the gems are then
    // compared anew.
    if (IsEnableReset()) Close(FirstButton);
    else RunWhileAlive(OfferCurrencyOverPopups(CURRENCY_TYPE::GEM, NeedCost));
}

void PopupMobileReset::OnClose() { OnBackKeyPress(); }

// The phone's page has no odds to show, so a call from there ends at once. The other two pages
// each open their own location.
Async<> PopupMobileReset::OnProbability() {
    if (!IsSchedule()) co_return;
    co_await CCorvaneSDK::ShowPromotion(cur_paged_popup == PAGED_POPUP::AGENCY ? AgencyOddsLocation : TodayConditionOddsLocation);
    IgnoreTapsAtFirst(btnOk->GetObject()); // The page's "OK" may lie over it.
}

// Calls no page setter after opening, so the question stays the phone's own. The price is read
// from the configuration at each call.
Async<bool> AskForReset() {
    long price = CDefines::GetConfigureValue(CONFIGURE_TYPE::MOBILE_RESET_VALUE);
    return PhonePopups::ShowPopupMobileReset(CURRENCY_TYPE::GEM, price)->Confirmed();
}

} // namespace game
