// The way from a result to the page that shows it, and what the success and the fail page have in common.
#pragma once
#include "game/app/core/callback.h"
#include "game/media/music_guards.h"
#include "game/story/missions/pages/base_mission_sub_page.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupAnotherTwoMissionTutorial;

// The result of the story mission, event stage or mission of the second season that has just been played.
struct MissionOutcome {
    static MissionOutcome OfCurrentPlay();

    std::string number; // as the title shows it
    int score = 0, stars = 0;
    bool isSuccess = false;
};

// Shows nothing itself, and hands over at once.
class MissionResultPage : public BaseMissionSubPage {
    COMPONENT(MissionResultPage)
  public:
    void Init(int subPage) override;

  private:
    Ref<BaseMissionSubPage> SuccessPage, FailPage;
};

class MissionOutcomePage : public BaseMissionSubPage {
    COMPONENT(MissionOutcomePage)
  public:
    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::MAINSTREAM_MISSION; }

    Ref<Button> LeaveResultButton() const override { return OkButton; }

  protected:
    void OnDisable() override { music.reset(); }

    // Shows the number, the verdict, the score and the closing line.
    void ShowOutcome(const char* verdictKey);

    // Runs when the player has dismissed the closing line.
    virtual void RewardProcess() {}

    // Does what every button does.
    void OnAnyButton();
    // Returns the second season's tutorial if it is the current popup, or null.
    static Ref<PopupAnotherTwoMissionTutorial> SecondSeasonTutorial();

    Ref<Button> OkButton, RetryButton;
    Ref<Object> bottom;

  private:
    void CloseMentProcess();

    Ref<Text> titleText, ScoreText;
    Ref<Object> CloseMent;
    std::optional<MusicLowered> music; // until the player leaves
};

} // namespace game
