// Walks the player through the season's first card mission, from its entry page to its reward. It saves nothing itself.
#pragma once
#include "engine/core/async.h"
#include "game/tutorial/kit/lifted_widget.h"
#include "game/ui/popup/popup.h"
#include <optional>

namespace engine {
class Button;
} // namespace engine

namespace game {

class AnotherTwoMissionEnter;
class AnotherTwoMissionMemberSelectPage;
class MissionResultSuccessPage;

class PopupAnotherTwoMissionTutorial : public Popup {
    POPUP(PopupAnotherTwoMissionTutorial, ANOTHER_TWO_MISSION_TUTORIAL)
  public:
    enum ANOTHER_TWO_MISSION_TUTORIAL_STEP {
        None = -1,
        Text1 = 1,
        Text2,
        Text3,
        Text4,
        ChangeSelect,
        CardSeletedText1,
        CardSeletedText2,
        CardSeletedIcon,
        CardSeletedIconText,
        CardSeletedCardGlow,
        CardSeletedCardText1,
        CardSeletedCardText2,
        CardSeletedCardOK,
        ChangeReward,
        RewardIcon,
        Complate,
        End
    };

    // Returns whether the player has still to play the first card mission.
    static bool IsDue();
    // Returns the open tutorial, or null.
    static Ref<PopupAnotherTwoMissionTutorial> Shown();
    // Advances the tutorial if it is due and is the current popup.
    static void AdvanceIfDue();

    // `pages` is the parent of the mission's pages.
    void Init(Ref<Object> pages);

    void ChangeCardSelect() { NextProcess(); }

    // Returns to the step that points at the start button, after a refused start.
    void AskForStartAgain() { GoTo(Text4); }

    // Puts back what is lifted, and closes the tutorial.
    void Remove();

    void OnBackKeyPress() override {}

  private:
    // One of the three text boxes: for the entry page, the card selection and the reward.
    struct Box {
        Ref<Object> root;
        Ref<Button> skip;
    };

    // Goes on unless the current step is still being set up.
    void NextProcess();
    void GoTo(int step);
    Async<> Process();
    void ExplainEntry();
    void ExplainSelection();
    void PointAtFirstCard();
    Async<> AwaitSelection();
    Async<> FlyIconToCard();
    Async<> ExplainReward();

    void Say(const Box& box, int line);
    // Raises the object above the dim layer until the next step. One that is to be tapped gets a glow.
    void Lift(Ref<Object> object, Taps taps = Taps::PassThrough);
    void PutBack();

    Async<> OnDimTapped();
    Async<> OnSkip(int box);

    Ref<Button> m_DimButton;
    Ref<Object> maskBox, ANOTHER_TWO_MISSION_TUTO_ICON;
    Box entryBox, selectionBox, rewardBox;

    Ref<AnotherTwoMissionEnter> MissionEnter;
    Ref<AnotherTwoMissionMemberSelectPage> MissionSelect;
    Ref<MissionResultSuccessPage> MissionReward;
    int m_CurrentStep = None;
    int m_ResultStep = None; // the last step whose set-up has finished
    Routine settingUp;
    std::optional<LiftedWidget> lifted;
    std::optional<Glow> glow;
};

} // namespace game
