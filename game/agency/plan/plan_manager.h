// The agency's four departments, and its level and experience, which mirror the player's. The program calls few of its functions.
#pragma once
#include "game/agency/plan/plan_part.h"
#include "game/common/singleton.h"

namespace game {

struct SC_PLAN_ENT;

class CPlanManager : public Singleton<CPlanManager, Forgets::Nothing> {
  public:
    using StudyCheck = std::shared_ptr<SC_PLAN_ENT>;

    // Follows the player's level and experience from now on.
    CPlanManager();

    static void SetPlanLv(long level) { Instance().Lv = level; }

    static void SetPlanExp(long exp) { Instance().Exp = exp; }

    static const Value<long>& GetPlanLv() { return Instance().Lv; }

    static const Value<long>& GetPlanExp() { return Instance().Exp; }

    static long GetPlanMaxExp();

    // These two return null for an unknown type.
    static Ref<PlanPart> GetPart(PlanPartType type);
    static const Value<long>* GetPartStatusValue(PlanPartType type);

    static Ref<PlanPart> GetBusinessPart() { return GetPart(PlanPartType::PART_1); }

    static Ref<PlanPart> GetManagementPart() { return GetPart(PlanPartType::PART_2); }

    static Ref<PlanPart> GetProducePart() { return GetPart(PlanPartType::PART_3); }

    static Ref<PlanPart> GetMakingPart() { return GetPart(PlanPartType::PART_4); }

    static void SetBusinessData(const PlanPartData& data) { GetBusinessPart()->SetData(data); }

    static void SetManagementData(const PlanPartData& data) { GetManagementPart()->SetData(data); }

    static void SetProduceData(const PlanPartData& data) { GetProducePart()->SetData(data); }

    static void SetMakingData(const PlanPartData& data) { GetMakingPart()->SetData(data); }

    // These four return the status value of one department.
    static const Value<long>& TotalBusiness() { return GetBusinessPart()->GetStatusValue(); }

    static const Value<long>& TotalManage() { return GetManagementPart()->GetStatusValue(); }

    static const Value<long>& TotalProduce() { return GetProducePart()->GetStatusValue(); }

    static const Value<long>& TotalMaking() { return GetMakingPart()->GetStatusValue(); }

    // The protocol has no packets for the departments, so these five send nothing and never end.
    // Await them only where the player does not have to wait for them.
    static Async<> LoadPlanTop();
    static Async<StudyCheck> LoadStudyForceCheck(Ref<PlanPart> part);
    static Async<> StartStudy(Ref<PlanPart> part, long kind_sub);
    static Async<> CancelStudy(Ref<PlanPart> part);
    static Async<StudyCheck> StudyComplete(Ref<PlanPart> part);

    Value<std::string> PlanName;
    Value<long> Lv{1}, Exp;

  private:
    PlanPart businessPart{PlanPartType::PART_1}, managementPart{PlanPartType::PART_2};
    PlanPart producePart{PlanPartType::PART_3}, makingPart{PlanPartType::PART_4};
    Event<StudyCheck> neverAnswered;
};

} // namespace game
