/*
 * Distributes the agency's records to the member and schedule slots and runs the refresh button.
 * Records arrive through the bindings made in WatchAgency, and each is sent to the slot at its
 * member's or stat's index. The button depends on two independent states: whether a line is free
 * to be refreshed, and whether the next refresh costs nothing. A countdown in the global timer
 * leads from the paid state to the free one, and both kinds of refresh end in ScheduleRefresh.
 */
#include "game/agency/screen/agency_main_ui.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/countdowns.h"
#include "game/agency/screen/agency_member_slot.h"
#include "game/agency/screen/agency_schedule_slot.h"
#include "game/agency/widget_helpers.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/state/member_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/player/popup_mobile_reset.h"
#include "game/ui/openers/agency_popups.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(AgencyMainUI, Component, FIELD(IntimacyButton, "SafeArea/Header/Intimacy"), FIELD(InfoWebview, "SafeArea/Header/Guide"),
         FIELD(StatInfoButton, "SafeArea/Header/Stats"), FIELD(RefreshButton, "SafeArea/Today/RefreshButton"),
         FIELD(RefreshFree, "SafeArea/Today/RefreshButton/Refresh_On"), FIELD(RefreshPay, "SafeArea/Today/RefreshButton/Refresh"),
         FIELD(RefreshTimeText, "SafeArea/Today/RefreshButton/Refresh/TimeText"),
         FIELD(scheduleList, "SafeArea/Scroll View/Viewport/Content"));

void AgencyMainUI::OnWake() {
    memberList = GetObject().Find("SafeArea/Memberlist")->AllInChildren<AgencyMemberSlot>(true);
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ChangeTitleColor(StyleColor("agency-text"));
    IntimacyButton->Bind(this, &Self::ShowIntimacyList, ShortRest);
    InfoWebview->Bind(this, &Self::ShowGuide, ShortRest);
    StatInfoButton->Bind(this, &Self::ShowStats, ShortRest);
    RefreshButton->Bind(this, &Self::OnRefreshPressed, MediumRest);
    // The button stays dimmed until OnScheduleCount has seen the full set of lines.
    SetRefreshable(false);
}

void AgencyMainUI::OnDestroy() {
    // Remove drops this timer too; doing it here covers a screen that is destroyed without that
    // call. While the application quits, the timer may already be gone.
    if (!Stage::IsQuitting()) GlobalTimer::RemoveTimeStream(CAgencyManager::RefreshTimer);
}

void AgencyMainUI::WatchAgency() {
    CAgencyManager& agency = CAgencyManager::Instance();
    agency.ScheduleRefreshCoolTime.Bind(this, &Self::SetRefreshState);
    agency.MyMemberConditionData.added.Bind(this, &Self::ShowCondition);
    agency.MyMemberConditionData.replaced.Bind(this, &Self::ShowCondition);
    agency.MyScheduleData.added.Bind(this, &Self::ShowSchedule);
    agency.MyScheduleData.count.BindChanges(this, &Self::OnScheduleCount);
    agency.MyStatData.added.Bind(this, &Self::ShowStat);
    // The binding above reports later arrivals, so stats that are already there are shown by hand.
    for (const AgencyStatData& stat : agency.MyStatData.Items()) ShowStat(stat);
    DataExpiry::Count().BindChanges(this, &Self::OnDataExpired);
}

// The widgets stay while the screen fades out, and go with its scene.
void AgencyMainUI::Remove() {
    // This list mirrors WatchAgency. A binding added there needs its counterpart here, or records
    // would still reach a screen that is being left.
    CAgencyManager& agency = CAgencyManager::Instance();
    agency.ScheduleRefreshCoolTime.Unbind(this);
    agency.MyMemberConditionData.added.Unbind(this);
    agency.MyMemberConditionData.replaced.Unbind(this);
    agency.MyScheduleData.added.Unbind(this);
    agency.MyScheduleData.count.Unbind(this);
    agency.MyStatData.added.Unbind(this);
    DataExpiry::Count().Unbind(this);
    GlobalTimer::RemoveTimeStream(CAgencyManager::RefreshTimer);
    for (Ref<AgencyScheduleSlot> slot : scheduleList) slot->Remove();
    for (Ref<AgencyMemberSlot> slot : memberList) slot->Remove();
}

// Meanwhile the members have rested, and schedules have ended.
void AgencyMainUI::OnDataExpired() {
    if (!IsAgencyTutorialStep()) RunWhileAlive(ReloadAgency());
}

void AgencyMainUI::ShowCondition(AgencyMemberConditionData condition) {
    // Records of anyone who is not a member are dropped before an index is looked up, because at()
    // throws on a bad one.
    if (IsMember(condition.member)) memberList.at(CMemberManager::GetMemberIndex(condition.member))->SetMemberConditionData(condition);
}

void AgencyMainUI::ShowSchedule(std::shared_ptr<AgencyScheduleData> schedule) {
    scheduleList.at(CAgencyManager::GetStatEntryNumber(schedule->kind))->SetScheduleData(schedule);
}

void AgencyMainUI::ShowStat(AgencyStatData stat) { scheduleList.at(CAgencyManager::GetStatEntryNumber(stat.kind))->SetStatData(stat); }

void AgencyMainUI::OnScheduleCount(int count) {
    // While lines come in one by one, the count passes through lower values, and judging a partial
    // list could dim the button wrongly. Once all are there, a single STANDBY line is enough to
    // allow a refresh.
    if (count != ScheduleLineCount) return;
    auto isFree = [](const CAgencyManager::Schedule& line) { return line->State == AgencyScheduleState::STANDBY; };
    SetRefreshable(std::ranges::any_of(CAgencyManager::Instance().MyScheduleData.Items(), isFree));
}

void AgencyMainUI::SetRefreshable(bool isRefreshable) {
    Refreshable = isRefreshable;
    // Both faces are dimmed, including the hidden one, because SetRefreshState swaps them later
    // without looking at Refreshable.
    for (Ref<Object> face : {RefreshFree, RefreshPay}) face->Find("Dim")->SetActive(!isRefreshable);
}

// Zero or less means free. With 90 seconds, the paid face appears and a timer counts down from 90;
// its last tick calls this again with 0, which removes the timer and brings back the free face.
void AgencyMainUI::SetRefreshState(long seconds) {
    RefreshState = seconds <= 0;
    RefreshFree->SetActive(RefreshState);
    RefreshPay->SetActive(!RefreshState);
    if (RefreshState) {
        GlobalTimer::RemoveTimeStream(CAgencyManager::RefreshTimer);
        CPopupManager::RemovePopup(refreshOffer); // It would sell what is free now.
        return;
    }
    RefreshTimeText->SetText(TimeTexts::GetAgencyMMSSTime(seconds));
    Ref<TimeStream> timer = GlobalTimer::GetTimeStream(CAgencyManager::RefreshTimer);
    timer->SetTime(seconds, 0, TimeStreamType::DECREASE)->OnTimeStreamObservable.Bind(this, &Self::OnRefreshTick);
}

void AgencyMainUI::OnRefreshTick(TimeStreamData time) {
    RefreshTimeText->SetText(TimeTexts::GetAgencyMMSSTime(time.CurrentTime));
    if (time.IsEnd) SetRefreshState(0);
}

void AgencyMainUI::OnRefreshPressed() {
    // Taps are ignored while a request is under way, so one refresh cannot be sent twice.
    if (PacketResponse) return;
    // A dimmed button still takes taps, so that the player learns why nothing can be refreshed.
    if (!Refreshable) {
        CPopupManager::Alert("Agency_Allchange_Fail_Busy");
        return;
    }
    CSoundManager::PlayTouchSound();
    RunWhileAlive(RefreshState ? ScheduleRefresh(true) : OfferPaidRefresh());
}

Async<> AgencyMainUI::OfferPaidRefresh() {
    // The price follows from the seconds left at the moment of the tap and stays the same while
    // the offer is open.
    std::optional<long> price = GemPriceOfSkipping(SecondsLeftOn(CAgencyManager::RefreshTimer));
    if (!price) {
        CPopupManager::Alert("Agency_Allchange_Fail_Wait");
        co_return;
    }
    Ref<PopupMobileReset> offer = PhonePopups::ShowPopupMobileReset(CURRENCY_TYPE::GEM, *price);
    offer->SetAgencyScheduleReset();
    // Kept so that SetRefreshState can close the offer if the countdown runs out before the player
    // answers.
    refreshOffer = offer;
    if (co_await offer->Confirmed()) co_await ScheduleRefresh(false);
}

Async<> AgencyMainUI::ScheduleRefresh(bool isFree) {
    // The flag falls back to false however the coroutine is left, so a failed request does not
    // block the button for good.
    ScopedValue underWay(PacketResponse, true, false);
    try {
        co_await CAgencyManager::LoadScheduleRefresh(isFree);
        // Reached only after a successful refresh, since a failed one throws past it.
        ShowNextShopOffer();
    } catch (const PacketException&) {} // The player has been told.
}

void AgencyMainUI::ShowIntimacyList() { PlayerPopups::ShowPopupIntimacyList(); }

void AgencyMainUI::ShowGuide() {
    constexpr const char* AgencyPage = "3686";
    RunWhileAlive(CCorvaneSDK::ShowGameGuide(AgencyPage));
}

void AgencyMainUI::ShowStats() { AgencyPopups::ShowPopupAgencyProperty(); }

} // namespace game
