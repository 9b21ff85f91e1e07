/*
 * Handles the popup's requests: it asks for the current condition, draws a new one and deals with
 * refusals. SetData sends the check, which leads to the clock (InitStart) or straight to the
 * result (InitResult). A tap, a price or a watched advert ends in SendPacket_Result, which copies
 * the shared condition into conditionData and then stops or restarts the reels. Both requests
 * share isSendingPacket, so only one runs at a time.
 */
#include "game/quests/todaycondition/popup_today_condition.h"
#include "engine/anim/clip_player.h"
#include "engine/anim/stored_tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/shared_parameter.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/state/player.h"
#include "game/quests/todaycondition/redraw_buttons.h"
#include "game/quests/todaycondition/today_condition_reel.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/shared_ui/player/popup_mobile_reset.h"
#include "game/shared_ui/widgets/closed_notice.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupTodayCondition::Kind = POPUP_TYPE::TODAY_CONDITION;
DESCRIBE(PopupTodayCondition, Popup, FIELD(TitleText, "Box/Title/Text"), FIELD(CloseButton, "Box/Title/CloseBtn"),
         FIELD(SkipButton, "Box/Title/SkipBtn"), FIELD(TopStringObj, "Box/TopGuide"), FIELD(BG_Bottom, "Box/BG/Bottom"),
         FIELD(clockBoxTween, "Box/ClockBox"), FIELD(TouchButton, "Box/ClockBox/TouchBtn"), FIELD(ClockAni, "Box/ClockBox/Clock"),
         FIELD(StartObj, "Box/ClockBox/Clock/Content/StartImg"), FIELD(RouletteObj, "Box/ClockBox/Clock/Content/Roulette"), FIELD(reel),
         FIELD(messageTween, "Box/ClockBox/Message"), FIELD(BottomStartText, "Box/ClockBox/Message/Text01"),
         FIELD(BottomAniText, "Box/ClockBox/Message/Text02"), FIELD(WhiteDimAni, "Box/WhiteDim"), FIELD(BuffBoxAni, "Box/BuffBox"),
         FIELD(sunRing, "Box/BuffBox/SunShine/sun_ring"), FIELD(ResultAniBoxObj, "Box/BuffBox/ResultAniBox"),
         FIELD(BuffContentObj, "Box/BuffBox/Content"), FIELD(MemberImg, "Box/BuffBox/MemberImage"),
         FIELD(WakeUpMsgText, "Box/BuffBox/Box/WakeupMessage"), FIELD(BuffGuide, "Box/BuffBox/Box/Texts/BuffGuide"),
         FIELD(RemainTimeObj, "Box/BuffBox/Box/TimeCount"), FIELD(RemainTime, "Box/BuffBox/Box/TimeCount/Time"),
         FIELD(redrawButtons, "Box/ButtonLayout"), FIELD(closedNotice, "Box/Closed"));

static constexpr const char* STR_RESET_ERROR = "TodayCondition_Popup_ServerReset";

static std::optional<TodayConditionInfo>& CurrentCondition() { return CSharedParameter::Instance().CurrentTodayConditionInfo; }

void PopupTodayCondition::OnWake() {
    constexpr double TapLockSeconds = 1.5;
    CloseButton->Bind(this, &PopupTodayCondition::OnBackKeyPress);
    TouchButton->Bind(this, &PopupTodayCondition::OnTouch, TapLockSeconds);
    SkipButton->Bind(this, &PopupTodayCondition::OnSkip, TapLockSeconds);
    redrawButtons->PaidDrawWanted.Bind(this, &PopupTodayCondition::CheckReawake);
    redrawButtons->AdvertWatched.Bind(this, [this](const std::string& id) { return SendPacket_Result(DrawKind::Advert, id); });
}

void PopupTodayCondition::SetData() {
    RunWhileAlive(SendPacket_Check());
    // The seconds are clamped, so a remainder of -3 is shown as 0.
    HUDTimerManager::Instance().TodayConditionTime.Bind(
        this, [this](long seconds) { RemainTime->SetText(TimeTexts::GetHHMMSSTime(double(std::max(0L, seconds)))); });
}

void PopupTodayCondition::OnBackKeyPress() {
    if (!isStopRouletteAni) return Close();
    // Without this stop the routine would go on to its own call of RouletteStopAfter and start the
    // reveal a second time.
    spinning.Stop();
    HideWhiteDim();
    RouletteStopAfter();
}

void PopupTodayCondition::OnDestroy() {
    if (Stage::IsQuitting()) return;
    StopRouletteSound();
    CheckRenewalMapIcon();
    CTodayConditionDataManager::Instance().adStateDataList.reset();
}

void PopupTodayCondition::CheckRenewalMapIcon() {
    if (isChangeGdid) CTodayConditionDataManager::RefreshMapButton();
}

// Requests.

Async<> PopupTodayCondition::SendPacket_Check() {
    if (isSendingPacket) co_return;
    try {
        // The flag is cleared when this scope ends, also when the request throws, so a refusal
        // does not block the next request.
        ScopedValue inFlight(isSendingPacket, true, false);
        co_await CTodayConditionDataManager::SendPacket();
    } catch (const PacketException& refusal) {
        if (refusal.ErrorCode == ERROR_CODE::CONDITION_RESET) RunWhileAlive(ShowResetNotice(false));
        else closedNotice->Show(*this);
        co_return;
    }
    conditionData = CurrentCondition().value_or(TodayConditionInfo());
    // A gdid of 0 or less counts as no active condition, so the popup starts at the clock.
    if (conditionData.gdid <= 0) co_return InitStart();
    // No reveal has filled the icons here, so the flag makes SetResultData fill them and play the
    // clip itself.
    isStartResult = true;
    InitResult();
}

Async<> PopupTodayCondition::SendPacket_Result(DrawKind kind, std::string transactionId) {
    if (isSendingPacket) co_return;
    isEnableTouchButton = false;
    try {
        ScopedValue inFlight(isSendingPacket, true, false);
        if (!co_await CTodayConditionDataManager::Instance().Draw(kind, transactionId)) co_return InitStart();
    } catch (const PacketException& refusal) {
        // Taps come back only if the reels still spin for a first draw, so that the player can try
        // to stop them again. After a refused redraw the state is RESULT, and the flag stays off.
        isEnableTouchButton = cur_state == UI_STATE::ANIMATION;
        if (refusal.ErrorCode == ERROR_CODE::CONDITION_RESET) RunWhileAlive(ShowResetNotice(false));
        co_return;
    }
    conditionData = *CurrentCondition();
    isChangeGdid = true;
    // A first draw is asked for while the reels already spin, so they only need to stop. A paid or
    // advert draw comes from the result screen, so the reels start anew and stop by themselves.
    if (kind != DrawKind::First) co_return RouletteAniStart(true);
    RouletteAniStop();
    spinning = RouletteAniStopAfter();
}

Async<> PopupTodayCondition::ShowResetNotice(bool refreshesMap) {
    co_await CPopupManager::ShowOneButton(STR_RESET_ERROR, "Common_OK")->Answer();
    isChangeGdid = refreshesMap;
    CPopupManager::RemovePopupType(POPUP_TYPE::MOBILE_RESET);
    // Both the popup's copy and the shared condition are replaced by an empty one. The shared
    // optional therefore still has a value.
    conditionData = {};
    CurrentCondition() = conditionData;
    InitStart();
}

// A new draw for a price.

Async<> PopupTodayCondition::CheckReawake() {
    // The watch starts before the checks, so the notice also appears if the condition runs out
    // while the gem question is open, or if it has run out already. In the latter case the next
    // line gives up the draw.
    timeOutWatch = WatchTimeOut();
    if (HUDTimerManager::Instance().IsTodayconditionTimeOut) co_return;

    auto currency = CURRENCY_TYPE(conditionData.price_type);
    // With a price of 500 gold and 300 in hand the shop is offered; with 600 the request goes out
    // at once.
    if (currency == CURRENCY_TYPE::GOLD && !CPlayer::CheckMyMoney(currency, conditionData.price_value)) co_return co_await OfferGold();
    if (currency == CURRENCY_TYPE::GEM) {
        Ref<PopupMobileReset> question = PhonePopups::ShowPopupMobileReset(currency, conditionData.price_value);
        question->SetTodayConditionReset();
        if (!co_await question->Confirmed()) co_return;
    }
    // From here on an expiry must not interrupt the request or the reels with its notice.
    timeOutWatch.Stop();
    co_await SendPacket_Result(DrawKind::Paid);
}

Async<> PopupTodayCondition::WatchTimeOut() {
    const Value<bool>& isTimedOut = HUDTimerManager::Instance().IsTodayconditionTimeOut;
    while (!isTimedOut) co_await isTimedOut;
    // The notice runs apart from timeOutWatch, so stopping the watch does not end it.
    RunWhileAlive(ShowResetNotice(true));
}

Async<> PopupTodayCondition::OfferGold() {
    Ref<BasePopup> notice = CPopupManager::ShowTitleNotice("Account_Not_Enough_Money", "Account_Not_Enough_Money_Desc",
                                                           ButtonLayOutType::TWO, "Common_Cancel", "Shop_gold_Purchase");
    if (!co_await notice->Confirmed()) co_return;
    Close();
    ShopPopups::BuyMoney(CURRENCY_TYPE::GOLD);
}

} // namespace game
