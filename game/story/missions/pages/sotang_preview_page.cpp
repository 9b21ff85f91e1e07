/*
 * Runs StartButtonHandler from the start button, or closes the page if no handler is set; the
 * button is bound once on waking, whereas the agency panel is filled again whenever the page is
 * enabled.
 */
#include "game/story/missions/pages/sotang_preview_page.h"
#include "engine/ui/button.h"
#include "game/agency/plan/plan_agency_control.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/missions/result/mission_reward_preview_panel.h"

namespace game {

DESCRIBE(SotangPreviewPage, BaseMissionSubPage, FIELD(PlanAgencyPanel, "Agency"), FIELD(RewardPreviewPanel, "Rewards"),
         FIELD(StartButton, "StartButton"));
DESCRIBE(SotangPreviewMutiplePage, BaseMissionSubPage);

void SotangPreviewPage::OnWake() { StartButton->Bind(this, &Self::OnStartButton); }

void SotangPreviewPage::OnEnable() { PlanAgencyPanel->ShowData(); }

void SotangPreviewPage::OnStartButton() {
    if (StartButtonHandler) StartButtonHandler();
    else Close();
}

} // namespace game
