// The agency's two tables. Of rows with the same key, the first counts.
#include "engine/core/describe.h"
#include "game/agency/agency_manager.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/data_table.h"
#include "game/data/tables/numbered_columns.h"
#include "game/data/tables/read_rows.h"

namespace game {

DESCRIBE(AgencyScheduleTableData, Record, FIELD(ID), FIELD(Parameter), FIELD(Level), FIELD(Title), FIELD(Description), FIELD(Rate),
         FIELD(Exp), FIELD(BonusExp_Step2), FIELD(BonusExp_Step3), FIELD(BonusExp_Step4), FIELD(BonusExp_Step5), FIELD(RewardIntimacy),
         FIELD(Complete_Time), FIELD(Price_Gold), FIELD(Member_Min_Count), FIELD(Member_Max_Count), FIELD(Drop_Condition),
         FIELD(Expire_Time), FIELD(Urgent), FIELD(Tutorial));
// A pattern with {0} stands for a family of numbered columns that together fill one array. The
// condition popup then indexes the profiles and speeches by step, and the items by grade.
DESCRIBE(AgencyMemberConditionTableData, Record, FIELD(ID), FIELD(Member), FIELD(Member_Name), FIELD(Condition_Recycle),
         FIELD(Step_Limit_Arr, "Step{0}_Limit"), FIELD(Step_Condition_Icon_Arr, "Step{0}_Condition_Icon"),
         FIELD(Step_Condition_Profile_Arr, "Step{0}_Condition_Profile"), FIELD(Step_Condition_Speech_Arr, "Step{0}_Condition_Speech"),
         FIELD(GradeItem_Arr, "Grade{0}_Item"));

void CAgencyManager::LoadShceduleTableData() {
    // The container type is taken from the member itself, so the key type here follows the
    // member's declaration.
    auto rows = ReadRowsByKey<decltype(scheduleTableData)>(EDataDefine::DATA_AGENCY_SCHEDULE, "ID");
    // The lambda holds its own copy of the rows, so it does not depend on this function's local
    // when it runs. The assignment replaces the whole table, not single rows.
    CDataManager::Publish([rows] { Instance().scheduleTableData = rows; });
}

void CAgencyManager::LoadMemberConditionTableData() {
    // Keyed by Member instead of ID, because GetMemberConditionTableData looks rows up by member.
    auto rows = ReadRowsByKey<decltype(MemberConditionTableData)>(EDataDefine::DATA_AGENCY_MEMBERCONDITION, "Member");
    CDataManager::Publish([rows] { Instance().MemberConditionTableData = rows; });
}

std::shared_ptr<const AgencyScheduleTableData> CAgencyManager::GetScheduleTableData(long id) {
    auto found = Instance().scheduleTableData.find(id);
    // An unknown id gives null, which the caller must check. The caller shares ownership of the
    // row, so it stays valid even after a later load replaces the table.
    return found == Instance().scheduleTableData.end() ? nullptr : found->second;
}

std::shared_ptr<const AgencyMemberConditionTableData> CAgencyManager::GetMemberConditionTableData(MEMBER_TYPE member) {
    auto found = Instance().MemberConditionTableData.find(member);
    return found == Instance().MemberConditionTableData.end() ? nullptr : found->second;
}

} // namespace game
