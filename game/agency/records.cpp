/*
 * Describes the agency's records field by field and derives their State members from the raw
 * numbers. A schedule's state comes from its own last and finish, while a member's comes from the
 * limits in that member's table row.
 */
#include "game/agency/records.h"
#include "game/agency/agency_manager.h"

namespace game {

NAMES(AgencyScheduleType, SCHEDULE_1, SCHEDULE_2, SCHEDULE_3, SCHEDULE_4);
FIELDS(AgencyScheduleData, State, kind, Title, Description, gdid, last, first_ts, finish, delay_ts, urgent);
FIELDS(AgencyForceCheckData::CheckData, Title, Description, Exp, RewardIntimacy, BonusExp_Step2, BonusExp_Step3, BonusExp_Step4,
       BonusExp_Step5, Member_Min_Count, Member_Max_Count, Complete_Time, Price_Gold, Drop_Condition, Expire_Time, Urgent);
DESCRIBE(AgencyForceCheckData, AgencyScheduleData, FIELD(checkData));
FIELDS(AgencyMemberConditionData, State, member, condition, kind);
FIELDS(AgencyTopData, refresh_delay, info, member);

void AgencyScheduleData::SetState() {
    if (last == 0 && finish == 0) State = AgencyScheduleState::STANDBY;
    else if (last == 0 && finish == 1) State = AgencyScheduleState::COMPLETE;
    else if (last > 0 && finish == 0) State = AgencyScheduleState::ONGOING;
}

void AgencyMemberConditionData::SetState() {
    if (auto row = CAgencyManager::GetMemberConditionTableData(member)) State = row->StepOf(condition);
}

AgencyMemberConditionData::ConditionState AgencyMemberConditionTableData::StepOf(int condition) const {
    using Step = AgencyMemberConditionData::ConditionState;
    // This check also bounds the loop below: a condition under the last limit stops it at index 4
    // or earlier.
    if (condition >= MaxCondition()) return Step::STEP5;
    // With limits 20, 40, 60, 80 and 100, a condition of 45 passes 20 and 40 and stops at index 2,
    // which is STEP3.
    int step = 0;
    while (Step_Limit_Arr[step] < condition) ++step;
    return Step(step);
}

} // namespace game
