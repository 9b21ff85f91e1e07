// A mission that was won: its stars, the closing line, and then one after another all that it has brought.
#pragma once
#include "game/story/missions/result/mission_result_page.h"

namespace game {

class LevelExpPanelControl;
class MissionFriendlyControl;
class MissionRewardAchievementRate;
class MissionRewardCostumePanelControl;
class MissionRewardPreviewPanel;
class StarScoreControl;

class MissionResultSuccessPage : public MissionOutcomePage {
    COMPONENT(MissionResultSuccessPage)
  public:
    void Init(int subPage) override;
    // Always opens the entry page's info face.
    void NextPage(int subPage) override;
    // Returns the reward panel, for the second season's tutorial.
    Ref<Object> Tuto_GetReward() const;

  private:
    void OnWake() override;
    void RewardProcess() override;
    Async<> RewardProcessSequence();
    void ArrangePanels();
    Async<> ShowExp();
    Async<> ShowIntimacy();
    void ShowRewardItem();
    Async<> ShowCostume();
    void ShowAchievementRate();
    void PlayPerfectionMark(const char* state, float from = 0);
    void ShowBottomPanel();
    Async<> OnOk();
    Async<> OnRetry();

    Ref<StarScoreControl> ScorePanel;
    Ref<MissionRewardPreviewPanel> RewardPanel;
    Ref<MissionFriendlyControl> FriendlyPanel;
    Ref<LevelExpPanelControl> ExpPanel;
    Ref<MissionRewardCostumePanelControl> CostumePanel;
    Ref<MissionRewardAchievementRate> RewardRate99, RewardRate100;
    Ref<Object> resultPanel, AnotherTwoObj;
};

} // namespace game
