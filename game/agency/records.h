// The server's records of schedules and member conditions, and the rows of the agency's tables.
#pragma once
#include "engine/core/component.h"
#include "game/common/records/agency_records.h"
#include "game/common/types/member_type.h"
#include <array>

namespace game {

// The four schedule lines. Line n raises stat n.
enum class AgencyScheduleType { SCHEDULE_1 = 1, SCHEDULE_2, SCHEDULE_3, SCHEDULE_4 };
const EnumName* NamesOf(AgencyScheduleType);
constexpr int ScheduleLineCount = 4;

enum class AgencyScheduleState { STANDBY, ONGOING, COMPLETE, MAX };
enum class AgencyEmergencyState { OFF, ON };

struct AgencyScheduleData {
    RECORD(AgencyScheduleData)

    // Derives State from `last` and `finish`. A pair that makes no sense leaves it as it is.
    void SetState();

    bool IsUrgent() const { return urgent == AgencyEmergencyState::ON; }

    // Returns whether an urgent schedule is on offer and its time limit is running.
    bool HasTimeLimit() const { return State == AgencyScheduleState::STANDBY && IsUrgent() && delay_ts > 0; }

    AgencyScheduleState State = AgencyScheduleState::STANDBY;
    AgencyScheduleType kind{};
    std::string Title, Description; // string keys
    long gdid = 0;
    long last = 0; // seconds left of the run
    long first_ts = 0; // seconds of the whole run
    int finish = 0; // 1: it waits to be collected
    long delay_ts = 0; // seconds left to take up an urgent schedule
    AgencyEmergencyState urgent = AgencyEmergencyState::OFF;
};

// A line's state together with the terms of its schedule.
struct AgencyForceCheckData : AgencyScheduleData {
    RECORD(AgencyForceCheckData)

    struct CheckData {
        RECORD(CheckData)
        std::string Title, Description;
        int Exp = 0, RewardIntimacy = 0;
        int BonusExp_Step2 = 0, BonusExp_Step3 = 0, BonusExp_Step4 = 0, BonusExp_Step5 = 0; // a member, in ten-thousandths of Exp
        int Member_Min_Count = 0, Member_Max_Count = 0;
        int Complete_Time = 0, Price_Gold = 0;
        int Drop_Condition = 0, Expire_Time = 0, Urgent = 0;
    };

    CheckData checkData;
};

struct AgencyMemberConditionData {
    RECORD(AgencyMemberConditionData)
    enum class ConditionState { STEP1, STEP2, STEP3, STEP4, STEP5 };

    // Derives State from the member's step limits. Without a table row it stays as it is.
    void SetState();

    bool IsWorking() const { return kind > 0; }

    bool CanBeSent() const { return !IsWorking() && State != ConditionState::STEP1; }

    bool WorksOn(AgencyScheduleType line) const { return IsWorking() && kind == int(line); }

    bool operator==(const AgencyMemberConditionData&) const = default;

    ConditionState State = ConditionState::STEP1;
    MEMBER_TYPE member{};
    int condition = 0;
    int kind = 0; // the line that the member works on
};

struct AgencyTopData {
    RECORD(AgencyTopData)
    long refresh_delay = 0; // seconds until the next free refresh
    std::optional<std::vector<AgencyScheduleData>> info;
    std::optional<std::vector<AgencyMemberConditionData>> member;
};

// A row of "Agency_Schedule": the terms of a schedule, and when the server offers it.
struct AgencyScheduleTableData : AgencyForceCheckData::CheckData {
    RECORD(AgencyScheduleTableData)
    long ID = 0;
    AgencyStatType Parameter{};
    int Level = 0, Rate = 0, Tutorial = 0;
};

// A row of "Agency_Member_Condition".
struct AgencyMemberConditionTableData {
    RECORD(AgencyMemberConditionTableData)
    static constexpr int StepCount = 5, GradeCount = 3;

    // Returns the step that a condition falls into. A condition equal to a limit belongs to the lower step.
    AgencyMemberConditionData::ConditionState StepOf(int condition) const;

    int MaxCondition() const { return Step_Limit_Arr.back(); }

    long ID = 0;
    MEMBER_TYPE Member{};
    std::string Member_Name;
    std::array<int, StepCount> Step_Limit_Arr{};
    std::array<long, StepCount> Step_Condition_Icon_Arr{}, Step_Condition_Profile_Arr{};
    std::array<std::string, StepCount> Step_Condition_Speech_Arr;
    std::array<long, GradeCount> GradeItem_Arr{};
    int Condition_Recycle = 0;
};

// A row of the stats' growth. No table of it is loaded yet.
struct AgencyQueltGrowTableData {
    long ID = 0;
    int Level = 0, Exp = 0, Parameter1 = 0, Parameter2 = 0, Parameter3 = 0, Parameter4 = 0;
};

} // namespace game
