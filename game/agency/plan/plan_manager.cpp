/*
 * Owns the four department objects and hands out references to them by type, while its own level
 * and experience are overwritten whenever the player's bound values report a change. The five
 * study requests share one event, neverAnswered, so a coroutine that awaits any of them goes no
 * further than that line.
 */
#include "game/agency/plan/plan_manager.h"
#include "game/player/state/player.h"

namespace game {

CPlanManager::CPlanManager() {
    CPlayer::Instance().Level.Bind(this, [this](long level) { Lv = level; });
    CPlayer::Instance().EXP.Bind(this, [this](long exp) { Exp = exp; });
}

long CPlanManager::GetPlanMaxExp() { return CPlayer::Instance().MAX_EXP; }

// The reference points at a member of the singleton, so repeated calls with one type give the same
// object and its bindings.
Ref<PlanPart> CPlanManager::GetPart(PlanPartType type) {
    switch (type) {
        case PlanPartType::PART_1: return &Instance().businessPart;
        case PlanPartType::PART_2: return &Instance().managementPart;
        case PlanPartType::PART_3: return &Instance().producePart;
        case PlanPartType::PART_4: return &Instance().makingPart;
        default: return nullptr;
    }
}

const Value<long>* CPlanManager::GetPartStatusValue(PlanPartType type) {
    Ref<PlanPart> part = GetPart(type);
    return part ? &part->GetStatusValue() : nullptr;
}

Async<> CPlanManager::LoadPlanTop() { co_await Instance().neverAnswered; }

Async<CPlanManager::StudyCheck> CPlanManager::LoadStudyForceCheck(Ref<PlanPart>) { co_return co_await Instance().neverAnswered; }

Async<> CPlanManager::StartStudy(Ref<PlanPart>, long) { co_await Instance().neverAnswered; }

Async<> CPlanManager::CancelStudy(Ref<PlanPart>) { co_await Instance().neverAnswered; }

Async<CPlanManager::StudyCheck> CPlanManager::StudyComplete(Ref<PlanPart>) { co_return co_await Instance().neverAnswered; }

} // namespace game
