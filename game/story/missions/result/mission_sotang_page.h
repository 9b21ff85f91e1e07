// The result of a sweep: the experience or intimacy, and one row of rewards for each play. A touch hurries the rows.
#pragma once
#include "game/story/missions/pages/base_mission_sub_page.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class LevelExpPanelControl;
class MissionFriendlyControl;
class SimpleContainer;

class MissionSotangPage : public BaseMissionSubPage {
    COMPONENT(MissionSotangPage)
  public:
    enum class SOTANG_TYPE { STATE_NONE = -1, PREVIEW, RESULT };

    void SetType(SOTANG_TYPE type) { CurrentType = type; }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::MAINSTREAM_MISSION; }

    void Init(int subPage) override;

    Ref<Button> LeaveResultButton() const override { return OkButton; }

    void ShowResult();
    void ShowTitle();

  private:
    void OnWake() override;
    void OnFrame() override;
    void ShowRewards();
    Async<> ShowResultCoroutine();
    Async<> OnOk();
    Async<> OnRetry();

    Ref<Text> TitleText;
    Ref<LevelExpPanelControl> UserInfoPanel;
    Ref<MissionFriendlyControl> FriendlyPanel;
    Ref<SimpleContainer> Scroll;
    // Celebrates below the rows.
    Ref<Object> host;
    Ref<Object> BtnLayout;
    Ref<Button> OkButton, RetryButton;
    std::vector<Ref<Object>> Tween_list;
    float fastInterval = 0.1f, interval = 0.5f, currentInterval = 0.5f;
    SOTANG_TYPE CurrentType = SOTANG_TYPE::STATE_NONE;
};

} // namespace game
