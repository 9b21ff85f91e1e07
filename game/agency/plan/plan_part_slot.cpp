/*
 * Shows one department as a row and keeps it current through two bindings, one on the level and
 * one on the study state. Init picks the department and writes its names, SetData adds the
 * bindings, and Remove takes them off again. Both handlers rewrite the stat value, and a state
 * change is also passed on to the button.
 */
#include "game/agency/plan/plan_part_slot.h"
#include "engine/core/object.h"
#include "engine/ui/text.h"
#include "game/agency/plan/plan_manager.h"
#include "game/agency/plan/plan_part_state_button.h"

namespace game {

DESCRIBE(PlanPartSlot, Component, FIELD(PartLv, "", Optional), FIELD(PartName, "", Optional), FIELD(PartAttrName, "", Optional),
         FIELD(PartAttrValue), FIELD(PartButton), FIELD(StudyCompleteEffect, "", Optional));

void PlanPartSlot::Init(PlanPartType type) {
    // A row that is set up again must first drop its bindings to the department it showed before.
    Remove();
    Part = CPlanManager::GetPart(type);
    if (PartLv) PartLv->SetText("");
    SetPartName();
    SetPartAttrName();
    ShowCompleteEffect(false);
}

void PlanPartSlot::SetPartName() {
    if (PartName) PartName->SetText(Part ? Part->GetPartName() : "");
}

void PlanPartSlot::SetPartAttrName() {
    if (PartAttrName) PartAttrName->SetText(Part ? Part->GetStatName() : "");
}

void PlanPartSlot::SetData() {
    Part->GetLv().Bind(this, &Self::OnLevel);
    Part->GetStudyState().Bind(this, &Self::SetStudyState);
}

void PlanPartSlot::UseOnlyMission() {
    PartButton->SetActive(false);
    SetPartName();
    SetPartAttrName();
    SetData();
}

void PlanPartSlot::OnLevel(long level) {
    if (PartLv) PartLv->SetText(std::to_string(level));
    SetPartAttr();
    if (Part->IsAtMaxLevel()) MaxState();
}

void PlanPartSlot::SetStudyState(PlanPart::StudyState state) {
    using enum PlanPart::StudyState;
    if (state == STANDBY) StandbyState();
    else if (state == ONGOING) OnGoingState();
    else if (state == COMPLETE) CompleteState();
    else if (state == MAX) MaxState();
    PartButton->SetData(Part);
    SetPartAttr();
}

void PlanPartSlot::SetPartAttr() { PartAttrValue->SetNumber(Part->GetStatusValue()); }

void PlanPartSlot::ShowCompleteEffect(bool isShown) {
    if (StudyCompleteEffect) StudyCompleteEffect->SetActive(isShown);
}

void PlanPartSlot::Remove() {
    PartButton->Remove();
    // Init calls this before the row has a department, so the button is cleared but there is
    // nothing to unbind.
    if (!Part) return;
    Part->GetLv().Unbind(this);
    Part->GetStudyState().Unbind(this);
    // Forgotten last, because the two Unbind calls still go through it.
    Part = {};
}

} // namespace game
