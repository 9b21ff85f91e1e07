/*
 * Turns a department's record into observable values and a study state. SetData copies the numbers
 * first and derives the state from them afterwards, and the name getters pick a string key by the
 * department's position.
 */
#include "game/agency/plan/plan_part.h"
#include "game/app/system/defines.h"
#include "game/data/resources/strings.h"

namespace game {

void PlanPart::SetData(PlanPartData data) {
    PartData = data;
    Lv = data.lv;
    Exp = data.exp;
    StatusValue = data.ability;
    NextStatusValue = data.ability_nx_lv;
    // With last 90 and finish 0 the study is ONGOING; with 0 and 1 it is COMPLETE. Other pairs,
    // such as 90 and 1, keep the previous state.
    if (data.last == 0 && data.finish == 0) State = StudyState::STANDBY;
    else if (data.last == 0 && data.finish == 1) State = StudyState::COMPLETE;
    else if (data.last > 0 && data.finish == 0) State = StudyState::ONGOING;
    // Comes last so that the top level overrides the state chosen above; it reads the Lv set
    // earlier.
    if (IsAtMaxLevel()) State = StudyState::MAX;
}

void PlanPart::SetSubData(std::optional<PlanPartData_SUB> data) {
    if (data) PartDataSub = std::move(data);
}

std::string PlanPart::GetPartName() const {
    constexpr const char* Keys[] = {"Agency_Depart_Title_1", "Agency_Depart_Title_2", "Agency_Depart_Title_3", "Agency_Depart_Title_4"};
    return IsDepartment(Type) ? GetString(Keys[PositionOf(Type)]) : "";
}

// The departments stand for the stats in another order than the schedule lines do.
std::string PlanPart::GetStatName() const {
    constexpr const char* Keys[] = {"Agency_Parameter_Title_Stamina", "Agency_Parameter_Title_Passion", "Agency_Parameter_Title_Empathy",
                                    "Agency_Parameter_Title_Wisdom"};
    return IsDepartment(Type) ? GetString(Keys[PositionOf(Type)]) : "";
}

bool PlanPart::IsAtMaxLevel() const { return Lv >= CDefines::GetConfigureValue(CONFIGURE_TYPE::Plan_MAX_LV); }

} // namespace game
