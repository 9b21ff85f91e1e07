/*
 * Turns the server's state of one advert into a button that is open or covered, and plays the
 * advert on a tap. Show chooses between a count and a cooldown by the row's limit type, and
 * SetAvailable then keeps the flag and the cover in step. A running cooldown reports to
 * OnCooldownTick, whose last tick opens the button again.
 */
#include "game/shared_ui/ads/ad_button.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(AdButton, Component, FIELD(button, "."), FIELD(cover, "Dim"), FIELD(timer, "Adstime"), FIELD(timerText, "Adstime/Text"),
         FIELD(counter, "Adstime2"), FIELD(counterText, "Adstime2/Text"));

void AdButton::OnWake() { button->Bind(this, &Self::OnTap, LongRest); }

void AdButton::Show(const ADStateData& offered, std::string placementName, const std::string& cooldownName) {
    state = offered;
    placement = std::move(placementName);
    advert = CInappAdsManager::GetInappAdData(state.gdid);
    // The button can be shown again for another advert, so it lets go of the earlier countdown
    // before it follows a new one.
    cooldown.Unfollow();
    cooldown = {};
    button->SetActive(true);
    bool isCounted = advert && advert->Advert_Limit_Type == AdLimitType::Count;
    counter->SetActive(isCounted);
    timer->SetActive(false);
    if (!advert) return SetAvailable(false);
    if (isCounted) return ShowCount();
    // A row that does not count goes by remain_ts alone, whether its limit type is Cooldown or
    // None.
    ShowCooldown(state.remain_ts);
    SetAvailable(state.remain_ts <= 0);
    if (!isAvailable) cooldown.Follow(cooldownName, state.remain_ts, this, &Self::OnCooldownTick);
}

void AdButton::Hide() {
    cooldown.Unfollow();
    button->SetActive(false);
    timer->SetActive(false);
    counter->SetActive(false);
}

void AdButton::ShowCount() {
    // With a limit of 3 and 1 watched, 2 are left; a state beyond the limit, such as 4 of 3, shows
    // 0 and not -1.
    long left = std::max(0L, advert->Limit_Value - state.now_value);
    counterText->SetText(GetStringFormat("MemberStory_UI_008", left, advert->Limit_Value));
    SetAvailable(left > 0);
}

void AdButton::ShowCooldown(long secondsLeft) {
    timer->SetActive(secondsLeft > 0);
    timerText->SetText(TimeTexts::GetHHMMSSTime(double(std::max(0L, secondsLeft))));
}

void AdButton::OnCooldownTick(const TimeStreamData& time) {
    ShowCooldown(SecondsLeft(time));
    if (time.IsEnd) SetAvailable(true);
}

void AdButton::SetAvailable(bool isNowAvailable) {
    isAvailable = isNowAvailable;
    cover->SetActive(!isAvailable);
    button->SetInteractable(isAvailable || !advert);
    // A view is logged by each call that finds the advert available, so both a Show of an open
    // offer and the end of a cooldown log one.
    if (isAvailable) CorvaneLog::SendCorvaneLog_AD_View(placement);
}

// Taps.

static void ShowLimitNotice() {
    constexpr bool OnScreenTop = true;
    CPopupManager::ShowOneButton("Advert_Limit_Cooldown_Text", "Common_OK", POPUP_TYPE::BASE_POPUP, OnScreenTop);
}

void AdButton::OnTap() {
    if (isAvailable) RunWhileAlive(Watch());
    else ShowLimitNotice();
}

// If there is no video, a notice says so.
static Async<bool> PlayAdvert(long gdid) {
    // The failure to initialise is itself an AdException, so it has to be caught first; it is
    // logged without a notice.
    try {
        co_return co_await CInappAdsManager::RequestAndShowRewardVideoObservable(gdid);
    } catch (const AdSDKinitializeFailException& failure) {
        Log(LogLevel::Warning, failure.what());
    } catch (const AdException& failure) {
        Log(LogLevel::Warning, failure.what());
        CPopupManager::ShowOneButton("Advert_Shortage_Text", "Common_OK");
    }
    co_return false;
}

Async<> AdButton::Watch() {
    // The manager keeps only the last attempt's impression, so its id is read as soon as the video
    // has earned the reward.
    if (co_await PlayAdvert(state.gdid)) Watched(CInappAdsManager::GetTransactionId());
}

} // namespace game
