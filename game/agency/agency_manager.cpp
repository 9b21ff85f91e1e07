/*
 * Keeps the agency's lists in the single instance and answers questions about them. The setters
 * replace whole lists or one member's record, and call SetState on schedules and conditions before
 * these are stored. The getters return a default record where there is none. Kinds count from 1
 * and list positions from 0, so the lookups by kind check the range before they subtract 1.
 */
#include "game/agency/agency_manager.h"
#include "game/settings/notification_params.h"

namespace game {

void CAgencyManager::SetScheduleRefreshCooltime(long seconds) {
    Value<long>& coolTime = Instance().ScheduleRefreshCoolTime;
    if (coolTime == seconds) coolTime.Notify();
    else coolTime = seconds;
}

void CAgencyManager::OnRestart() {
    MyScheduleData.Clear();
    MyMemberConditionData.Clear();
    MyStatData.Clear();
}

void CAgencyManager::SetMyScheduleData(const std::vector<AgencyScheduleData>& schedules) {
    Instance().MyScheduleData.Clear();
    // Each schedule is copied, since SetState changes it, and then gets a new shared object. A
    // pointer kept from before this call still leads to the old record.
    for (AgencyScheduleData schedule : schedules) {
        schedule.SetState();
        Instance().MyScheduleData.Add(std::make_shared<AgencyScheduleData>(std::move(schedule)));
    }
}

void CAgencyManager::SetMyMemberConditionData(const std::vector<AgencyMemberConditionData>& conditions) {
    Instance().MyMemberConditionData.Clear();
    for (AgencyMemberConditionData condition : conditions) {
        condition.SetState();
        Instance().MyMemberConditionData.Add(condition);
    }
}

void CAgencyManager::SetMyMemberConditionData(MEMBER_TYPE member, AgencyMemberConditionData condition) {
    condition.SetState();
    auto& conditions = Instance().MyMemberConditionData;
    auto found = std::ranges::find(conditions.Items(), member, &AgencyMemberConditionData::member);
    // Replacing in place keeps the positions of the other members. The distance from the beginning
    // is the index: 2 for the third record.
    if (found != conditions.Items().end()) conditions.Replace(int(found - conditions.Items().begin()), condition);
}

void CAgencyManager::SetMyStatData(const std::vector<AgencyStatData>& stats) {
    Instance().MyStatData.Clear();
    for (const AgencyStatData& stat : stats) Instance().MyStatData.Add(stat);
}

AgencyStatData CAgencyManager::GetStat(int position) {
    const auto& stats = Instance().MyStatData.Items();
    return position >= 0 && position < std::ssize(stats) ? stats[position] : AgencyStatData();
}

AgencyMemberConditionData CAgencyManager::GetCondition(MEMBER_TYPE member) {
    const auto& conditions = Instance().MyMemberConditionData.Items();
    auto found = std::ranges::find(conditions, member, &AgencyMemberConditionData::member);
    // The substitute carries the member that was asked for, so the caller can still tell whose
    // record it is.
    return found == conditions.end() ? AgencyMemberConditionData{.member = member} : *found;
}

static bool IsKnownKind(int kind) { return kind >= 1 && kind <= ScheduleLineCount; }

// Each list needs all ScheduleLineCount keys. A shorter one would compile, but leave null pointers
// at its end, from which no string can be made.
static std::string KeyOfKind(int kind, const std::array<const char*, ScheduleLineCount>& keys) {
    return IsKnownKind(kind) ? keys[kind - 1] : "";
}

// An unknown kind gives 0, just as kind 1 does, so callers who must tell them apart have to check
// the kind themselves.
int CAgencyManager::GetStatEntryNumber(AgencyStatType kind) { return IsKnownKind(int(kind)) ? int(kind) - 1 : 0; }

// The cast relies on schedule kinds and stat kinds having the same numbers.
int CAgencyManager::GetStatEntryNumber(AgencyScheduleType kind) { return GetStatEntryNumber(AgencyStatType(kind)); }

std::string CAgencyManager::GetStatName(const AgencyStatData& stat) {
    return KeyOfKind(int(stat.kind), {"Agency_Parameter_Title_Empathy", "Agency_Parameter_Title_Passion", "Agency_Parameter_Title_Stamina",
                                      "Agency_Parameter_Title_Wisdom"});
}

std::string CAgencyManager::GetStatExpText(AgencyScheduleType kind) {
    return KeyOfKind(int(kind), {"Agency_Parameter1_Exp", "Agency_Parameter2_Exp", "Agency_Parameter3_Exp", "Agency_Parameter4_Exp"});
}

// These keys are numbered by department, and department 3 stands for the first stat.
std::string CAgencyManager::GetStatNameStringkey(AgencyStatType kind) {
    // Kind 1 gets "Agency_Parameter3_Level" and kind 3 "Agency_Parameter1_Level"; 2 and 4 keep
    // their own numbers.
    return KeyOfKind(int(kind),
                     {"Agency_Parameter3_Level", "Agency_Parameter2_Level", "Agency_Parameter1_Level", "Agency_Parameter4_Level"});
}

eNotiType CAgencyManager::GetAgencyNotiType(AgencyScheduleType kind, bool isUrgent) {
    if (!IsKnownKind(int(kind))) return eNotiType::NONE;
    // Kind 3 gives the first type plus 2, so the types of each group must follow one another in
    // the enum.
    return eNotiType(int(isUrgent ? eNotiType::EMERGENCY_1 : eNotiType::SCHEDULE_1) + GetStatEntryNumber(kind));
}

} // namespace game
