/*
 * Shows a department's stat name, icon, background and button colours, all picked by the
 * department's position, with a value that counts up from zero. SetPartTag reveals the present
 * value, and SetNextValue then switches between the two value labels.
 */
#include "game/agency/study/plan_part_tag.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/agency/plan/plan_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(PlanPartTag, Component, FIELD(BGList), FIELD(TagList), FIELD(TagIconList), FIELD(CloseBtn1ColorList), FIELD(CloseBtn2ColorList),
         FIELD(NextValueObject), FIELD(CurrentValue), FIELD(NextValue), FIELD(CloseBtn1), FIELD(CloseBtn2));

void PlanPartTag::Init() {
    NextValueObject->SetActive(false);
    CurrentValue->SetActive(false);
    CurrentValue->SetText("");
    NextValue->SetText("");
}

void PlanPartTag::SetPartTag(PlanPartType type) {
    Ref<PlanPart> part = CPlanManager::GetPart(type);
    int position = PositionOf(type);
    ShowOnly(TagList, position);
    ShowOnly(TagIconList, position);
    ShowOnly(BGList, position);
    TagList.at(position)->InChildren<Text>(true)->SetText(part ? part->GetStatName() : "");
    CurrentValue->SetActive(true);
    CountUp(CurrentValue, part ? long(part->GetStatusValue()) : 0);
    // Both colour lists need an entry for each department's position, as at() throws beyond the
    // end.
    CloseBtn1->SetColor(CloseBtn1ColorList.at(position));
    CloseBtn2->SetColor(CloseBtn2ColorList.at(position));
}

void PlanPartTag::SetNextValue(PlanPartType type, const PlanPartStudyItem& option) {
    Ref<PlanPart> part = CPlanManager::GetPart(type);
    // Reaching the maximum exactly counts as a level-up: 80 and a gain of 20 fill a level of 100.
    // Below that the stat does not change, so the present value is counted again.
    bool levelsUp = part->GetExp() + option.get_exp >= part->GetMaxExp();
    CurrentValue->SetActive(!levelsUp);
    NextValueObject->SetActive(levelsUp);
    if (levelsUp) CountUp(NextValue, part->GetNextStatusValue());
    else CountUp(CurrentValue, part->GetStatusValue());
}

void PlanPartTag::CountUp(Ref<Text> label, long value) {
    constexpr double CountSeconds = 0.5;
    auto showStep = [label](double step) { label->SetText(std::to_string(long(step))); };
    Tween::Of(this, 0, value, CountSeconds, showStep, Ease::Linear).AtEnd(this, [label, value] { label->SetNumber(value); });
}

} // namespace game
