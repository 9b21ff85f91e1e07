// A mission that was lost: the closing line, and then three ways to get stronger.
#pragma once
#include "game/publisher/log_codes.h"
#include "game/story/missions/result/mission_result_page.h"

namespace engine {
class Button;
} // namespace engine

namespace game {

class MissionResultFailPage : public MissionOutcomePage {
    COMPONENT(MissionResultFailPage)
  public:
    void Init(int subPage) override;

  private:
    void OnWake() override;
    void RewardProcess() override;
    void ShowRecommendations(bool shown);
    void OnButton(LogFailAction action);
    void OnOk();
    Async<> OnRetry();
    void OnCards();

    Ref<Button> NaviToShopButton, NaviToCardManagementButton, NaviToPlanButton;
    Ref<Object> recommendList, recommendText;
};

} // namespace game
