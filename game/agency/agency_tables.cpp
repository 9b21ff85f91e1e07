// The agency's two tables. Of rows with the same key, the first counts.
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/agency/agency_manager.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"
#include "game/data/tables/read_rows.h"

namespace game {

DESCRIBE(AgencyScheduleTableData, Record, FIELD(ID), FIELD(Parameter), FIELD(Level), FIELD(Title), FIELD(Description), FIELD(Rate),
         FIELD(Exp), FIELD(BonusExp_Step2), FIELD(BonusExp_Step3), FIELD(BonusExp_Step4), FIELD(BonusExp_Step5), FIELD(RewardIntimacy),
         FIELD(Complete_Time), FIELD(Price_Gold), FIELD(Member_Min_Count), FIELD(Member_Max_Count), FIELD(Drop_Condition),
         FIELD(Expire_Time), FIELD(Urgent), FIELD(Tutorial));
FIELDS(AgencyMemberConditionTableData, ID, Member, Member_Name, Condition_Recycle);

static std::shared_ptr<const AgencyScheduleTableData> ReadSchedule(DataRow row) {
    return std::make_shared<AgencyScheduleTableData>(row.As<AgencyScheduleTableData>());
}

static std::shared_ptr<const AgencyMemberConditionTableData> ReadCondition(DataRow row) {
    auto member = std::make_shared<AgencyMemberConditionTableData>(row.As<AgencyMemberConditionTableData>());
    for (int step = 0; step < member->StepCount; ++step) {
        member->Step_Limit_Arr[step] = row.Int(Format("Step{0}_Limit", step + 1));
        member->Step_Condition_Icon_Arr[step] = row.Long(Format("Step{0}_Condition_Icon", step + 1));
        member->Step_Condition_Profile_Arr[step] = row.Long(Format("Step{0}_Condition_Profile", step + 1));
        member->Step_Condition_Speech_Arr[step] = row.Text(Format("Step{0}_Condition_Speech", step + 1));
    }
    for (int grade = 0; grade < member->GradeCount; ++grade) member->GradeItem_Arr[grade] = row.Long(Format("Grade{0}_Item", grade + 1));
    return member;
}

void CAgencyManager::LoadShceduleTableData() {
    auto rows = ReadRowsByKey<decltype(scheduleTableData)>(EDataDefine::DATA_AGENCY_SCHEDULE, "ID", ReadSchedule);
    CDataManager::Publish([rows] { Instance().scheduleTableData = rows; });
}

void CAgencyManager::LoadMemberConditionTableData() {
    auto rows = ReadRowsByKey<decltype(MemberConditionTableData)>(EDataDefine::DATA_AGENCY_MEMBERCONDITION, "Member", ReadCondition);
    CDataManager::Publish([rows] { Instance().MemberConditionTableData = rows; });
}

std::shared_ptr<const AgencyScheduleTableData> CAgencyManager::GetScheduleTableData(long id) {
    auto found = Instance().scheduleTableData.find(id);
    return found == Instance().scheduleTableData.end() ? nullptr : found->second;
}

std::shared_ptr<const AgencyMemberConditionTableData> CAgencyManager::GetMemberConditionTableData(MEMBER_TYPE member) {
    auto found = Instance().MemberConditionTableData.find(member);
    return found == Instance().MemberConditionTableData.end() ? nullptr : found->second;
}

} // namespace game
