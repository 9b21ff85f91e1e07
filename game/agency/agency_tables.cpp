// The agency's two tables. Of rows with the same key, the first counts.
#include "engine/text/format.h"
#include "game/agency/agency_manager.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"
#include "game/data/tables/read_rows.h"

namespace game {

static std::shared_ptr<const AgencyScheduleTableData> ReadSchedule(DataRow row) {
    auto schedule = std::make_shared<AgencyScheduleTableData>();
    schedule->ID = row.Long("ID");
    schedule->Parameter = AgencyStatType(row.Int("Parameter"));
    schedule->Level = row.Int("Level");
    schedule->Title = row.Text("Title");
    schedule->Description = row.Text("Description");
    schedule->Rate = row.Int("Rate");
    schedule->Exp = row.Int("Exp");
    schedule->BonusExp_Step2 = row.Int("BonusExp_Step2");
    schedule->BonusExp_Step3 = row.Int("BonusExp_Step3");
    schedule->BonusExp_Step4 = row.Int("BonusExp_Step4");
    schedule->BonusExp_Step5 = row.Int("BonusExp_Step5");
    schedule->RewardIntimacy = row.Int("RewardIntimacy");
    schedule->Complete_Time = row.Int("Complete_Time");
    schedule->Price_Gold = row.Int("Price_Gold");
    schedule->Member_Min_Count = row.Int("Member_Min_Count");
    schedule->Member_Max_Count = row.Int("Member_Max_Count");
    schedule->Drop_Condition = row.Int("Drop_Condition");
    schedule->Expire_Time = row.Int("Expire_Time");
    schedule->Urgent = row.Int("Urgent");
    schedule->Tutorial = row.Int("Tutorial");
    return schedule;
}

static std::shared_ptr<const AgencyMemberConditionTableData> ReadCondition(DataRow row) {
    auto member = std::make_shared<AgencyMemberConditionTableData>();
    member->ID = row.Long("ID");
    member->Member = MEMBER_TYPE(row.Int("Member"));
    member->Member_Name = row.Text("Member_Name");
    for (int step = 0; step < member->StepCount; ++step) {
        member->Step_Limit_Arr[step] = row.Int(Format("Step{0}_Limit", step + 1));
        member->Step_Condition_Icon_Arr[step] = row.Long(Format("Step{0}_Condition_Icon", step + 1));
        member->Step_Condition_Profile_Arr[step] = row.Long(Format("Step{0}_Condition_Profile", step + 1));
        member->Step_Condition_Speech_Arr[step] = row.Text(Format("Step{0}_Condition_Speech", step + 1));
    }
    for (int grade = 0; grade < member->GradeCount; ++grade) member->GradeItem_Arr[grade] = row.Long(Format("Grade{0}_Item", grade + 1));
    member->Condition_Recycle = row.Int("Condition_Recycle");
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
