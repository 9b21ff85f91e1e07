/*
 * Copies the player's level and experience into the panel whenever it is enabled; later changes
 * show at the next ShowData.
 */
#include "game/agency/plan/plan_agency_control.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/player/state/player.h"

namespace game {

DESCRIBE(PlanAgencyControl, Component, FIELD(NameText), FIELD(LevelText), FIELD(ExpText), FIELD(GraphSlider));

void PlanAgencyControl::ShowData() {
    const CPlayer& player = CPlayer::Instance();
    NameText->SetText("");
    LevelText->SetText(std::to_string(player.Level));
    ExpText->SetText(std::to_string(player.EXP));
    // DivideOrZero covers a MAX_EXP of 0.
    GraphSlider->SetValue(DivideOrZero(player.EXP, player.MAX_EXP));
}

} // namespace game
