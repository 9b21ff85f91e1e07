// Walks the player through the season's first card mission, from its entry page to its reward. It saves nothing itself.
#pragma once
#include "engine/core/async.h"
#include "game/tutorial/kit/lifted_widget.h"
#include "game/ui/popup/popup.h"
#include <exception>
#include <optional>

namespace engine {
class Button;
} // namespace engine

namespace game {

class AnotherTwoMissionEnter;
class AnotherTwoMissionMemberSelectPage;
class MissionResultSuccessPage;

// Tells a caller that the player has skipped this tutorial. The tutorial itself skips by changing its step, and never throws it.
class SkipAnother2TutorialException : public std::exception {};

class PopupAnotherTwoMissionTutorial : public Popup {
    POPUP(PopupAnotherTwoMissionTutorial)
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

    // Sets the current step up anew.
    void Process();
    // Goes on unless the current step is still being set up.
    void NextProcess();

    // The pages call this when the player has done what a step waits for.
    void ChangeCardSelect() { NextProcess(); }

    // Returns to the step that points at the start button, after a refused start.
    void AskForStartAgain() { GoTo(Text4); }

    // Closes the tutorial, which puts back what it has lifted.
    void Remove();

    void OnBackKeyPress() override {}

  private:
    void OnDisable() override;
    void GoTo(int step);
    Async<> SetUpStep();
    void ExplainEntry();
    void ExplainSelection();
    void PointAtFirstCard();
    Async<> AwaitSelection();
    Async<> FlyIconToCard();
    Async<> ExplainReward();

    static void Say(Ref<Object> box, const char* key);
    void ExplainGauge(const char* key);
    // Both raise the object above the dim layer until the next step. One that is to be tapped gets a glow.
    void Lift(Ref<Object> object);
    void LiftForTap(Ref<Object> object, const std::string& glowEffect);
    void PutBack();

    void OnDimTapped();
    void SkipTo(int step);

    Ref<Button> m_DimButton;
    Ref<Object> maskBox, ANOTHER_TWO_MISSION_TUTO_ICON;
    // The text boxes of the entry page, the card selection and the reward, and their skip buttons.
    Ref<Object> m_obj_Tutorial1, m_obj_Tutorial2, m_obj_Tutorial3;
    Ref<Button> m_ButtonSkip1, m_ButtonSkip2, m_ButtonSkip3;
    // The templates of the glows around the start button, the first card and the button that completes the selection.
    std::string ANOTHER_TWO_MISSION_TUTO_OK_GLOW = Glow::UsualEffect, ANOTHER_TWO_MISSION_TUTO_CARD = Glow::UsualEffect,
                ANOTHER_TWO_MISSION_TUTO_CARD_OK_GLOW = Glow::UsualEffect;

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
