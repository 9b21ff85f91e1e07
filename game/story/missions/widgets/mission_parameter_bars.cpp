/*
 * Moves the bars that show how far each part of a plan has come. InitParametersCurrentMission
 * comes first: it shows the marked bars and counts them in ApplyCnt, by which BarMaximum divides.
 * The panel then hands each bar a maximum and a value, and the bar animates its slider towards
 * their ratio.
 */
#include "game/story/missions/widgets/mission_parameter_bars.h"
#include "engine/core/async.h"
#include "engine/ui/slider.h"
#include "game/agency/plan/plan_manager.h"
#include "game/agency/plan/plan_records.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_concept_data.h"

namespace game {

DESCRIBE(MissionParameterControl, Component, FIELD(SliderGraph, "."));
DESCRIBE(MissionParametersPanelControl, Component, FIELD(Parameter_List, "."));

void MissionParameterControl::AddValue(long amount) {
    if (MaxValue != 0) SetValue(CurrentValue + amount);
}

void MissionParameterControl::SetValue(long value) {
    // The running tween is stopped first, or two would drive the same slider.
    moving.Stop();
    // The tween starts from the previous target value. It reads MaxValue at each step, so a
    // maximum changed on the way affects the ratio at once.
    moving = Tween::Of(this, double(CurrentValue), double(value), 1,
                       [this](double shown) { SliderGraph->SetValue(DivideOrZero(float(shown), float(MaxValue))); });
    CurrentValue = value;
}

void MissionParametersPanelControl::InitParametersCurrentMission() {
    ApplyCnt = 0;
    for (int part = 0; part < PartCount; ++part) {
        bool isMarked = CurrentConcept().Concept_Params[part] == 1;
        Parameter_List.at(part)->SetActive(isMarked);
        if (isMarked) ++ApplyCnt;
    }
}

// Whole-number division: a top score of 1000 over 3 bars gives 333. Callers check that ApplyCnt is
// not 0.
long MissionParametersPanelControl::BarMaximum() const { return CurrentConcept().Mission_Score3 / ApplyCnt; }

void MissionParametersPanelControl::ApplyParameterBaseValues() {
    // Parts count from 0 here but plan part types from 1, hence the added 1.
    for (int part = 0; part < PartCount; ++part) IncreasePlanPartValue(part, *CPlanManager::GetPartStatusValue(PlanPartType(part + 1)));
}

void MissionParametersPanelControl::IncreasePlanPartValue(int part, long amount) {
    Ref<MissionParameterControl> bar = Parameter_List.at(part);
    if (ApplyCnt == 0 || !bar->GetObject().IsActiveSelf()) return;
    bar->SetMaxValue(BarMaximum());
    // The cut applies to this one gain: with a maximum of 333, an amount of 400 adds 333.
    bar->AddValue(std::min(amount, BarMaximum()));
}

void MissionParametersPanelControl::SetParameterValues(const Values& values) {
    if (ApplyCnt != 0) SetParameterValues(BarMaximum(), values);
}

void MissionParametersPanelControl::SetParameterValues(long maximum, const Values& values) {
    for (int part = 0; part < PartCount; ++part) {
        Parameter_List.at(part)->SetMaxValue(maximum);
        Parameter_List[part]->SetValue(values[part]);
    }
}

} // namespace game
