// One of the agency's four departments: its level, its stat value and where its study stands.
#pragma once
#include "engine/core/value.h"
#include "game/agency/plan/plan_records.h"

namespace game {

class PlanPart : public RefTarget {
  public:
    enum class StudyState { NONE, STANDBY, ONGOING, COMPLETE, MAX };

    explicit PlanPart(PlanPartType type) : Type(type) {}

    // Takes over the server's record, and derives the study state from it.
    void SetData(PlanPartData data);
    // A null record is ignored.
    void SetSubData(std::optional<PlanPartData_SUB> data);

    PlanPartType GetPartType() const { return Type; }

    const Value<long>& GetLv() const { return Lv; }

    long GetExp() const { return Exp; }

    // Returns 0 until a record has come.
    long GetMaxExp() const { return PartData ? PartData->exp_max : 0; }

    const Value<long>& GetStatusValue() const { return StatusValue; }

    const Value<long>& GetNextStatusValue() const { return NextStatusValue; }

    const Value<StudyState>& GetStudyState() const { return State; }

    const std::optional<PlanPartData>& GetPartData() const { return PartData; }

    const std::optional<PlanPartData_SUB>& GetPartDataSub() const { return PartDataSub; }

    // These two return texts in the player's language, which are empty for an unknown type.
    std::string GetPartName() const;
    std::string GetStatName() const;
    bool IsAtMaxLevel() const;

  private:
    const PlanPartType Type;
    std::optional<PlanPartData> PartData;
    std::optional<PlanPartData_SUB> PartDataSub;
    Value<long> Lv, StatusValue, NextStatusValue;
    long Exp = 0;
    Value<StudyState> State;
};

constexpr bool IsDepartment(PlanPartType type) { return type >= PlanPartType::PART_1 && type <= PlanPartType::PART_4; }

// Returns a department's position in lists of four: 0 to 3, and 0 for an unknown type.
constexpr int PositionOf(PlanPartType type) { return IsDepartment(type) ? int(type) - 1 : 0; }

// Returns the name of a department's study countdown on the global timer.
inline std::string StudyCountdownName(PlanPartType type) { return NameOf(NamesOf(type), long(type)); }

} // namespace game
