/*
 * Drives the popup for one schedule line, which is either free, so that the player picks a team
 * and pays gold to start it, or running, so that it counts down and offers an early finish for
 * gems. SetData copies the line's data and branches into ShowStandby or ShowOngoing. Choices pass
 * through SelectMember and UnSelectMember into OnChoiceChanged, which refreshes the reward and the
 * start button. Ticks and reloads arrive through bindings, and OnBackKeyPress is the common way
 * out for the player, a granted start and a finished run.
 */
#include "game/agency/schedule/popup_agency_schedule_select.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/countdowns.h"
#include "game/agency/schedule/popup_agency_emergency_schedule_closed.h"
#include "game/agency/schedule/schedule_reward_view.h"
#include "game/agency/screen/agency_member_slot.h"
#include "game/agency/stat/popup_agency_property_up.h"
#include "game/agency/widget_helpers.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/request.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/player/state/player_data_manager.h"
#include "game/settings/native_manager.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/shared_ui/player/popup_mobile_reset.h"
#include "game/ui/openers/agency_popups.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"
#include <utility>

namespace game {

const POPUP_TYPE PopupAgencyScheduleSelect::Kind = POPUP_TYPE::AGENCY_SCHEDULE_SELECT;
DESCRIBE(PopupAgencyScheduleSelect, Popup, FIELD(closeButton, "Box/Top/Close"), FIELD(title, "Box/Top/Title/Text"),
         FIELD(description, "Box/Top/TextArea/Text"), FIELD(StatList, "Box/Top/Property"), FIELD(statLevel, "Box/Top/Level/Text"),
         FIELD(timeLimit, "Box/Top/Emergency"), FIELD(timeLimitText, "Box/Top/Emergency/Time"), FIELD(HelpMsg1, "Box/String/Text01"),
         FIELD(HelpMsg2, "Box/String/Text02"), FIELD(MaxSelectMemberText, "Box/String/Text03"), FIELD(reward, "Box/Reward"),
         FIELD(runningIcon, "Box/BtnArea/Time/Icon/Icon_rot"), FIELD(waitingIcon, "Box/BtnArea/Time/Icon/Icon1"),
         FIELD(timeText, "Box/BtnArea/Time/TimeText"), FIELD(OkButton, "Box/BtnArea/OkBtn"), FIELD(finishButton, "Box/BtnArea/CompleteBtn"),
         FIELD(finishLabel, "Box/BtnArea/CompleteBtn/On/TextArea/Text"), FIELD(finishPrice, "Box/BtnArea/CompleteBtn/On/Gem/Value"));

// Both callers pass the answer on to StartSchedule, which goes on only if it is true.
static Async<bool> AskToGoOn(std::string message) {
    return CPopupManager::ShowTwoButton(message, "Common_Cancel", "Common_OK")->Confirmed();
}

void PopupAgencyScheduleSelect::OnWake() {
    BGList = ChildrenWithPrefix(GetObject().Find("Box/Top"), "bg");
    MemberList = GetObject().Find("Box/Memberlist")->AllInChildren<AgencyMemberSlot>(true);
    closeButton->Bind(this, &Self::OnBackKeyPress);
    OkButton->Bind(this, &Self::OnStartPressed, ShortRest);
    finishButton->Bind(this, &Self::OnFinishPressed);
    // Nobody is chosen yet, so the button stays off until OnChoiceChanged finds enough members.
    OkButtonOff();
}

// The offer must not outlast the run that it would finish.
void PopupAgencyScheduleSelect::OnDestroy() {
    if (!Stage::IsQuitting() && CPopupManager::IsOpen(finishOffer)) CPopupManager::RemovePopup(finishOffer);
}

void PopupAgencyScheduleSelect::OnBackKeyPress() {
    Close();
    for (Ref<AgencyMemberSlot> slot : MemberList) slot->Remove();
}

void PopupAgencyScheduleSelect::SetData(const AgencyForceCheckData& check) {
    CheckData = check;
    // ShowOngoing appends the working members to this list, so entries from an earlier call would
    // be counted twice.
    SelectedMemberList.clear();
    ShowHeader();
    reward->SetSchedule(check);
    // The tutorial's schedule is finished here, even if its run is over by now.
    bool isOver = check.State == AgencyScheduleState::COMPLETE;
    // A COMPLETE line therefore goes to ShowOngoing in the tutorial, while outside it the last
    // branch below closes the popup.
    bool isRunning = check.State == AgencyScheduleState::ONGOING || (isOver && IsAgencyTutorialStep());
    timeLimit->SetActive(check.HasTimeLimit());
    OkButton->SetActive(!isRunning);
    finishButton->SetActive(isRunning);
    waitingIcon->SetActive(!isRunning);
    runningIcon->SetActive(isRunning);
    CAgencyManager::Instance().MyMemberConditionData.added.Bind(this, &Self::OnMemberReloaded);
    if (check.State == AgencyScheduleState::STANDBY) ShowStandby();
    else if (isRunning) ShowOngoing();
    else OnBackKeyPress();
}

void PopupAgencyScheduleSelect::ShowHeader() {
    // One position serves the background, the stat icon and the level, so BGList and StatList must
    // be in the same order.
    int position = CAgencyManager::GetStatEntryNumber(CheckData.kind);
    ShowOnly(BGList, position);
    ShowOnly(StatList, position);
    statLevel->SetText(std::to_string(CAgencyManager::GetStat(position).lv));
    title->SetText(GetString(CheckData.Title));
    description->SetText(GetString(CheckData.Description));
    HelpMsg1->SetText("");
    HelpMsg2->SetText(GetString(CheckData.IsUrgent() ? "Agency_Urgent_Schedule" : "Agency_Help_Member"));
    MaxSelectMemberText->SetText(CheckData.IsUrgent() ? GetString("Agency_All_Select")
                                                      : GetStringFormat("Agency_Min_Select", CheckData.checkData.Member_Min_Count));
}

void PopupAgencyScheduleSelect::ShowTime(double seconds) { timeText->SetText(TimeTexts::GetAgencyMMSSTime(seconds)); }

// The slots are found by member index, so their order in the layout must match CMemberManager's.
// Values that are no member give null, which the callers skip.
Ref<AgencyMemberSlot> PopupAgencyScheduleSelect::SlotOf(MEMBER_TYPE member) const {
    return IsMember(member) ? MemberList.at(CMemberManager::GetMemberIndex(member)) : nullptr;
}

// A free line.

void PopupAgencyScheduleSelect::ShowStandby() {
    if (CheckData.HasTimeLimit()) EmergencyScheduleCoolTimer();
    for (const AgencyMemberConditionData& member : CAgencyManager::Instance().MyMemberConditionData.Items())
        if (Ref<AgencyMemberSlot> slot = SlotOf(member.member)) slot->SetMemberDataForScheduleSelectStandby(this, member, CheckData);
    // With the empty list this shows the reward without members and turns the start button off.
    OnChoiceChanged(false);
    ShowTime(CheckData.checkData.Complete_Time);
    // The button has a separate price text for its on and off looks, and both must be filled
    // because the choice switches between them.
    for (const char* price : {"On/Gold/Value", "Off/Gold/Value"})
        ShowPrice(*OkButton->Find<Text>(price), CURRENCY_TYPE::GOLD, CheckData.checkData.Price_Gold);
}

// A member may have recovered while the player was away. Those who have been chosen stay so, and raise the bonus.
void PopupAgencyScheduleSelect::OnMemberReloaded(const AgencyMemberConditionData& member) {
    Ref<AgencyMemberSlot> slot = SlotOf(member.member);
    if (!slot) return;
    if (CheckData.State != AgencyScheduleState::STANDBY) return slot->SetMemberDataForScheduleSelectOngoing(this, member, CheckData);
    slot->SetMemberDataForScheduleSelectStandby(this, member, CheckData);
    // Setting the slot's data again may undo its dimming, so a full team has to dim it once more.
    if (IsTeamFull()) slot->DimOnAndDisableForPopup();
    // Searches by member alone, because the reloaded record can differ from the chosen one in its
    // condition and state.
    auto chosen = std::ranges::find(SelectedMemberList, member.member, &AgencyMemberConditionData::member);
    if (chosen == SelectedMemberList.end()) return;
    *chosen = member;
    reward->UpDateReward(SelectedMemberList, false);
}

void PopupAgencyScheduleSelect::SelectMember(const AgencyMemberConditionData& member) {
    SelectedMemberList.push_back(member);
    OnChoiceChanged(true);
}

void PopupAgencyScheduleSelect::UnSelectMember(const AgencyMemberConditionData& member) {
    // std::erase compares whole records, so a copy with another condition than the stored one
    // would not be found. If nothing is erased, the reward and the button stay untouched.
    if (std::erase(SelectedMemberList, member)) OnChoiceChanged(false);
}

void PopupAgencyScheduleSelect::OnChoiceChanged(bool isSelectMemberAdd) {
    reward->UpDateReward(SelectedMemberList, isSelectMemberAdd);
    // Dimming is lifted from all slots first and put back only for a full team, so removing one
    // member from a full team opens the slots again. With a minimum of 2 and a maximum of 3, one
    // member leaves the button off, two turn it on, and three also dim the slots.
    for (Ref<AgencyMemberSlot> slot : MemberList) slot->DimOffAndAableForPopup();
    if (!HasEnoughMembers()) return OkButtonOff();
    OkButtonOn();
    if (IsTeamFull())
        for (Ref<AgencyMemberSlot> slot : MemberList) slot->DimOnAndDisableForPopup();
}

bool PopupAgencyScheduleSelect::HasEnoughMembers() const {
    // The check for an empty list matters when the minimum is 0, as a schedule must not start
    // without members.
    return !SelectedMemberList.empty() && std::ssize(SelectedMemberList) >= CheckData.checkData.Member_Min_Count;
}

bool PopupAgencyScheduleSelect::IsTeamFull() const { return std::ssize(SelectedMemberList) == CheckData.checkData.Member_Max_Count; }

void PopupAgencyScheduleSelect::OkButtonOn() {
    OkButton->SetInteractable(true);
    OkButton->SetOn(true);
}

void PopupAgencyScheduleSelect::OkButtonOff() {
    OkButton->SetInteractable(false);
    OkButton->SetOn(false);
}

void PopupAgencyScheduleSelect::EmergencyScheduleCoolTimer() {
    // Shows the time from the record until the first tick replaces it.
    timeLimitText->SetText(TimeTexts::GetAgencyMMSSTime(CheckData.delay_ts));
    GlobalTimer::GetTimeStream(UrgentCountdownName(CheckData.kind))->OnTimeStreamObservable.Bind(this, &Self::OnTimeLimitTick);
    CAgencyManager::Instance().MyScheduleData.added.Bind(this, &Self::OnLineReloaded);
}

void PopupAgencyScheduleSelect::OnTimeLimitTick(TimeStreamData time) {
    // A tick handler cannot wait, so the announcement runs as a coroutine of its own.
    if (time.IsEnd) RunWhileAlive(AnnounceTimeLimitOver());
    else timeLimitText->SetText(TimeTexts::GetAgencyMMSSTime(time.CurrentTime));
}

// A reload can withdraw the urgent offer, and then its countdown goes without a last tick.
void PopupAgencyScheduleSelect::OnLineReloaded(std::shared_ptr<AgencyScheduleData> line) {
    // The line must be free and without a time limit, for example with delay_ts at 0. A line that
    // has become ONGOING does not count, since its offer was taken up and not withdrawn.
    bool isWithdrawn = line->kind == CheckData.kind && line->State == AgencyScheduleState::STANDBY && !line->HasTimeLimit();
    if (isWithdrawn) RunWhileAlive(AnnounceTimeLimitOver());
}

Async<> PopupAgencyScheduleSelect::AnnounceTimeLimitOver() {
    // Both the last tick and a reload can lead here. The exchange returns the old value, so only
    // the first call goes on and the notice appears once.
    if (std::exchange(isTimeLimitOver, true)) co_return;
    timeLimitText->SetText(TimeTexts::GetAgencyMMSSTime(0));
    // A start request may still be on its way when the limit ends. If it is refused, the popup is
    // still open and the notice follows.
    co_await Until([this] { return !isStarting; });
    if (!CPopupManager::IsOpen(this)) co_return; // The server has granted the start, so it was in time.
    if (!co_await AgencyPopups::ShowPopupAgencyEmergencyScheduleClosed()->Confirmed()) co_return;
    // The reload is run by the manager and not by this popup, because the next line removes the
    // popup.
    CAgencyManager::Instance().RunWhileAlive(ReloadAgency());
    CPopupManager::RemoveAllPopup();
}

Async<> PopupAgencyScheduleSelect::OnStartPressed() {
    if (CheckData.State != AgencyScheduleState::STANDBY || !HasEnoughMembers()) co_return;
    CSoundManager::PlayTouchSound();
    if (CPlayer::CheckMyMoney(CURRENCY_TYPE::GOLD, CheckData.checkData.Price_Gold)) co_await StartSchedule();
    else RunWhileAlive(OfferCurrency(CURRENCY_TYPE::GOLD, CheckData.checkData.Price_Gold));
}

Async<> PopupAgencyScheduleSelect::StartSchedule() {
    // The ids are gathered before the questions below, so the request carries the team as it stood
    // at the press.
    std::vector<long> members;
    for (const AgencyMemberConditionData& member : SelectedMemberList) members.push_back(long(member.member));
    if (!co_await CheckStatLevel()) co_return;
    if (!co_await CheckMemberIntimacyLevel()) co_return;
    {
        // Tells AnnounceTimeLimitOver to hold back while the server decides. The flag falls at the
        // end of this block, on refusal too, and no wait stands between that and the
        // OnBackKeyPress that closes the popup after a grant.
        ScopedValue starting(isStarting, true, false);
        // After a refusal the choice stays.
        if (!co_await IsGranted(CAgencyManager::LoadAgencyScheduleForce(CheckData, JoinIds(members)))) co_return;
    }
    // The offer has been taken up, so its notification is no longer needed. The true selects the
    // urgent one; ImmediatlyOk passes false for the run's.
    if (CheckData.IsUrgent()) CNativeManager::RemoveNativeNoti(CAgencyManager::GetAgencyNotiType(CheckData.kind, true));
    OnBackKeyPress();
}

Async<bool> PopupAgencyScheduleSelect::CheckStatLevel() {
    // The tutorial and a stat that can still grow pass without a question.
    if (IsAgencyTutorialStep() || !ScheduleRewardView::IsStatCapped(CheckData.kind)) return true;
    bool isComplete = ScheduleRewardView::IsStatComplete(CheckData.kind);
    return AskToGoOn(isComplete ? "Agency_Schedule_Fail_Parameter_Max" : "Agency_Schedule_Fail_Parameter_Level");
}

Async<bool> PopupAgencyScheduleSelect::CheckMemberIntimacyLevel() {
    long maxLevel = CPlayerDataManager::GetIntimacyMaxLevel();
    auto isAtMax = [maxLevel](Ref<CMember> member) { return member->IntimacyLevel >= maxLevel; };
    // Looks at all members and not only at the chosen ones. If the maximum is 50, a single member
    // at 50 is enough to raise the question, but only for an urgent schedule.
    if (!CheckData.IsUrgent() || std::ranges::none_of(CMemberManager::GetMemberDataList(), isAtMax)) return true;
    return AskToGoOn(GetStringFormat("Agency_IntimacyLevel_Max", maxLevel));
}

// A running line.

void PopupAgencyScheduleSelect::ShowOngoing() {
    for (const AgencyMemberConditionData& member : CAgencyManager::Instance().MyMemberConditionData.Items()) {
        Ref<AgencyMemberSlot> slot = SlotOf(member.member);
        if (!slot) continue;
        slot->SetMemberDataForScheduleSelectOngoing(this, member, CheckData);
        // The team is rebuilt from the member records, as those whose kind equals this line's
        // number, and then feeds both the count and the reward below.
        if (member.WorksOn(CheckData.kind)) SelectedMemberList.push_back(member);
    }
    HelpMsg2->SetText(GetString("Agency_Working_Schedule"));
    MaxSelectMemberText->SetText(GetStringFormat("Agency_Working_Count", int(SelectedMemberList.size())));
    reward->UpdateRewardOngoing(SelectedMemberList);
    finishLabel->SetText(GetString("Agency_Immediate_Complete")); // In the layout, both buttons share the row, and no text would fit.
    SetOngoingTimer();
    ShowFinishPrice();
}

void PopupAgencyScheduleSelect::SetOngoingTimer() {
    // The tutorial shows the length of the whole run as a fixed time and binds no countdown, so no
    // tick can close the popup there.
    if (IsAgencyTutorialStep()) return ShowTime(CheckData.first_ts);
    ShowTime(CheckData.last);
    std::string countdown = RunCountdownName(CheckData.kind);
    // A run without a countdown is treated as over. This is checked before GetTimeStream, so the
    // popup never waits for ticks on a missing stream.
    if (!GlobalTimer::HasTimeStream(countdown)) return OnBackKeyPress();
    OnTimeStream = GlobalTimer::GetTimeStream(countdown);
    OnTimeStream->OnTimeStreamObservable.Bind(this, &Self::OnRunTick);
    CAgencyManager::Instance().MyScheduleData.count.BindChanges(this, &Self::OnScheduleCount);
}

void PopupAgencyScheduleSelect::OnRunTick(TimeStreamData time) {
    if (time.IsEnd) return OnBackKeyPress();
    ShowTime(time.CurrentTime);
    // The price depends on the seconds left, so it is worked out again at each tick.
    ShowFinishPrice();
}

// A reload can report the run as over, and then its countdown goes without a last tick.
void PopupAgencyScheduleSelect::OnScheduleCount(int count) {
    // Below four lines the reload is not complete, and a missing countdown proves nothing yet.
    if (count == ScheduleLineCount && !GlobalTimer::HasTimeStream(RunCountdownName(CheckData.kind))) OnBackKeyPress();
}

// The tutorial follows no countdown, which makes its price 0.
std::optional<long> PopupAgencyScheduleSelect::FinishPrice() const {
    if (IsAgencyTutorialStep()) return 0;
    return GemPriceOfSkipping(SecondsLeftOn(RunCountdownName(CheckData.kind)));
}

void PopupAgencyScheduleSelect::ShowFinishPrice() {
    std::optional<long> price = FinishPrice();
    // Without a price there is nothing to offer, so the button disappears instead of showing an
    // old amount.
    finishButton->SetActive(price.has_value());
    if (price) ShowPrice(*finishPrice, CURRENCY_TYPE::GEM, *price);
}

Async<> PopupAgencyScheduleSelect::OnFinishPressed() {
    // Worked out afresh at the press; the offer then keeps this amount while the countdown goes
    // on.
    std::optional<long> price = FinishPrice();
    if (!price) co_return;
    Ref<PopupMobileReset> offer = PhonePopups::ShowPopupMobileReset(CURRENCY_TYPE::GEM, *price);
    offer->SetAgencyScheduleImmediate();
    // Remembered so that OnDestroy can take the offer down if the run ends and this popup closes
    // while the player is still deciding.
    finishOffer = offer;
    if (!co_await offer->Confirmed()) co_return;
    CPopupManager::RemoveAllPopup();
    ImmediatlyOk({}, false);
}

void PopupAgencyScheduleSelect::ImmediatlyOk(Callback callback, bool isTutorial) {
    OnBackKeyPress();
    // Kept in a local because the callback runs after this popup has closed and should not need
    // its CheckData.
    eNotiType notification = CAgencyManager::GetAgencyNotiType(CheckData.kind, false);
    AgencyPopups::ShowPopupAgencyPropertyUpEffect(CheckData, true, isTutorial)->SetCallback([=] {
        CNativeManager::RemoveNativeNoti(notification);
        // The tutorial skips the shop offer and goes straight to the caller's callback, which
        // comes last in either case.
        if (!isTutorial) ShowNextShopOffer();
        callback();
    });
}

} // namespace game
