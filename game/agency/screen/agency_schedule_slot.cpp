/*
 * Shows one schedule line as waiting, running against a countdown, or complete. SetScheduleData
 * must come first, since the steps it calls read ScheduleData without a check. The record is
 * shared and not copied, so the handlers that run when a countdown ends change it for its other
 * holders too. A tap on a complete line opens the reward popup, and a tap in another state loads a
 * check and then opens the member choice.
 */
#include "game/agency/screen/agency_schedule_slot.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/agency_manager.h"
#include "game/agency/countdowns.h"
#include "game/agency/screen/agency_schedule_timer.h"
#include "game/agency/stat/popup_agency_property_up.h"
#include "game/agency/widget_helpers.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/state/member_manager.h"
#include "game/settings/native_manager.h"
#include "game/ui/openers/agency_popups.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using enum AgencyScheduleState;

DESCRIBE(AgencyScheduleSlot, Component, FIELD(ScheduleName, "Title"), FIELD(StatLevel, "Level/Text"), FIELD(EmergencyTimer, "emergency"),
         FIELD(ScheduleTimerObj, "Info"), FIELD(ScheduleArrowObj, "Info/Arrow"), FIELD(ScheduleGoingTimer, "Info/Time"),
         FIELD(ScheduleCompleteObj, "Info/Complete"), FIELD(MemberList, "Memberlist"));

void AgencyScheduleSlot::OnWake() {
    ScheduleArrowObj->SetActive(false);
    ScheduleGoingTimer->SetActive(false);
    ScheduleCompleteObj->SetActive(false);
    EmergencyTimer->SetActive(false);
    // The position in the list is turned into a member here, and back into a position in
    // SetJoiningMember, so the list must keep the order CMemberManager uses.
    for (int i = 0; i < std::ssize(MemberList); ++i)
        MemberList[i]->Find("Text")->Get<Text>()->SetText(CMemberManager::ConvertToMemberName(CMemberManager::GetMemberType(i)));
    GetObject().Get<Button>()->Bind(this, &Self::OnTap, ShortRest);
}

void AgencyScheduleSlot::SetScheduleData(std::shared_ptr<AgencyScheduleData> schedule) {
    ScheduleData = std::move(schedule);
    ScheduleName->SetText(GetString(ScheduleData->Title));
    ShowStateMark();
    ShowTimeLimit();
    ShowRun();
    SetJoiningMember();
}

void AgencyScheduleSlot::SetStatData(const AgencyStatData& stat) { StatLevel->SetText(std::to_string(stat.lv)); }

void AgencyScheduleSlot::ShowStateMark() {
    ScheduleTimerObj->SetActive(true);
    ScheduleArrowObj->SetActive(ScheduleData->State == STANDBY);
    ScheduleGoingTimer->SetActive(ScheduleData->State == ONGOING);
    ScheduleCompleteObj->SetActive(ScheduleData->State == COMPLETE);
}

void AgencyScheduleSlot::ShowTimeLimit() {
    EmergencyTimer->SetActive(ScheduleData->HasTimeLimit());
    if (!ScheduleData->HasTimeLimit()) {
        EmergencyTimer->Remove();
        // A warning left over from an earlier offer would be false, and would keep the next offer from scheduling its own.
        CNativeManager::RemoveNativeNoti(CAgencyManager::GetAgencyNotiType(ScheduleData->kind, true));
        return;
    }
    // The flags true and false choose the offer's time limit. ShowRun passes true as the second
    // flag, which chooses the time of the run instead.
    EmergencyTimer->ScheduleDataStartTimer(*ScheduleData, true, false, {this, &Self::OnTimeLimitOver});
}

void AgencyScheduleSlot::ShowRun() {
    if (ScheduleData->State != ONGOING) {
        ScheduleGoingTimer->Remove();
        // A notification left over from a run that was finished early would keep the next run from scheduling its own.
        CNativeManager::RemoveNativeNoti(CAgencyManager::GetAgencyNotiType(ScheduleData->kind, false));
        return;
    }
    bool isUrgent = ScheduleData->IsUrgent();
    Object& timer = ScheduleGoingTimer->GetObject();
    timer.Find("emergencyIcon")->SetActive(isUrgent);
    timer.Find("Icon")->SetActive(!isUrgent);
    timer.Find("Icon_rot")->SetActive(!isUrgent);
    // In the tutorial step the time stands still, so this branch starts no countdown, schedules no
    // notification and never leads to OnRunOver.
    if (IsAgencyTutorialStep()) ScheduleGoingTimer->TutorialTime(ScheduleData->first_ts);
    else ScheduleGoingTimer->ScheduleDataStartTimer(*ScheduleData, isUrgent, true, {this, &Self::OnRunOver});
}

// Clears the offer from the record and hides its timer before the reload, so the line is up to
// date while the answer is awaited.
Async<> AgencyScheduleSlot::OnTimeLimitOver() {
    ScheduleData->delay_ts = 0;
    ScheduleData->urgent = AgencyEmergencyState::OFF;
    EmergencyTimer->SetActive(false);
    co_await ReloadAgency();
}

// Gives the record the values of a finished run. They must be in place before SetState, and the
// state before ShowStateMark reads it. Nothing is requested here; the reward waits for a tap.
void AgencyScheduleSlot::OnRunOver() {
    ScheduleData->delay_ts = 0;
    ScheduleData->last = 0;
    ScheduleData->finish = 1;
    ScheduleData->SetState();
    ShowStateMark();
}

void AgencyScheduleSlot::SetJoiningMember() {
    // Starts from an empty row, so that members who have left the line disappear. With no record,
    // nobody is shown.
    ShowOnly(MemberList, -1);
    int count = 0;
    for (const AgencyMemberConditionData& condition : CAgencyManager::Instance().MyMemberConditionData.Items()) {
        if (!ScheduleData || !IsMember(condition.member) || !condition.WorksOn(ScheduleData->kind)) continue;
        MemberList.at(CMemberManager::GetMemberIndex(condition.member))->SetActive(true);
        ++count;
    }
    // With seven members, seven matches replace the single icons by the group's entry, while six
    // matches leave six icons. The count is of records, so it relies on one record for each
    // member.
    if (count == CMemberManager::GetMemeberCount()) ShowOnly(MemberList, CMemberManager::GetMemberIndex(MEMBER_TYPE::MEMBER_QUELT));
}

void AgencyScheduleSlot::Remove() {
    // The countdowns end before the record is dropped, because their end actions use ScheduleData
    // without a null check.
    EmergencyTimer->Remove();
    ScheduleGoingTimer->Remove();
    ScheduleData = nullptr;
}

Async<> AgencyScheduleSlot::OnTap() {
    if (!ScheduleData) co_return;
    if (ScheduleData->State == COMPLETE) Collect();
    else co_await OpenSchedule();
}

void AgencyScheduleSlot::Collect() {
    // Without a table row the intimacy is 0, and the popup then skips its intimacy step. The popup
    // itself sends the request that finishes the schedule.
    auto row = CAgencyManager::GetScheduleTableData(ScheduleData->gdid);
    AgencyPopups::ShowPopupAgencyPropertyUpEffect(*ScheduleData, row ? row->RewardIntimacy : 0, false)->SetCallback(ShowNextShopOffer);
}

Async<> AgencyScheduleSlot::OpenSchedule() {
    try {
        auto check = co_await CAgencyManager::LoadAgencyScheduleForceCheck(ScheduleData->kind);
        // ScheduleData is tested again because Remove may have cleared it while the check was
        // loading.
        if (check && ScheduleData) AgencyPopups::ShowPopupAgencyScheduleSelect(*ScheduleData, *check);
    } catch (const PacketException&) {} // The player has been told.
}

} // namespace game
