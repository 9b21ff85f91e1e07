// Pages that can stand before a sweep.
#pragma once
#include "game/app/core/callback.h"
#include "game/story/missions/pages/base_mission_sub_page.h"

namespace engine {
class Button;
} // namespace engine

namespace game {

class MissionRewardPreviewPanel;
class PlanAgencyControl;

class SotangPreviewPage : public BaseMissionSubPage {
    COMPONENT(SotangPreviewPage)
  public:
    // Without it, the start button hides the page.
    Callback StartButtonHandler;

  private:
    void OnWake() override;
    void OnEnable() override;
    void OnStartButton();

    Ref<PlanAgencyControl> PlanAgencyPanel;
    Ref<MissionRewardPreviewPanel> RewardPreviewPanel;
    Ref<Button> StartButton;
};

class SotangPreviewMutiplePage : public BaseMissionSubPage {
    COMPONENT(SotangPreviewMutiplePage)
};

} // namespace game
