// The second season's entry page and the page on which its card missions are played. The result pages are the first season's.
#pragma once
#include "game/app/core/callback.h"
#include "game/story/missions/pages/mission_enter_page.h"
#include "game/story/missions/pages/mission_member_select_page.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

class AnotherTwoMissionMemberCardSelectControl;

class AnotherTwoMissionEnter : public MissionEnterPage {
    COMPONENT(AnotherTwoMissionEnter)
  public:
    Ref<Object> Tutorial_GetPropertyObj() const;
    Ref<Object> Tutorial_GetKeywordPanel() const;
    Ref<Object> Tutorial_GetButtonOK() const;

  private:
    void OnWake() override;
    Terms CurrentTerms() const override;
    void BeginPlay() override;
    void SelectShownConcept() override;
    void LogEntry() override;
    void SetTitle() override;
    void InitConcept() override;
    void CountSweeps() override;
    void ShowIntro() override;
    void CheckTutorial();
    void OnOnlyStartButton();
    Async<> MissionStart() override;
    Async<> RequestStart() override;
    Async<> RequestSweep(int plays) override;
    Async<> RequestPlayCounts() override;

    // The first season's tutorials do not apply.
    void TutorialCheck1() override {}

    void TutorialCheck2() override {}

    Ref<Object> CrownGameObject;
    bool isSweepRefused = false; // locks the sweep until the mission's information is shown again
};

class AnotherTwoMissionMemberSelectPage : public MissionMemberSelectPage {
    COMPONENT(AnotherTwoMissionMemberSelectPage)
  public:
    void Init(int subPage) override;
    Ref<AnotherTwoMissionMemberCardSelectControl> Tutorial_GetMemberCardSelectPanel() const;
    Ref<Object> Tutorial_GetGaugeBox() const;
    // Returns null while the list is empty.
    Ref<Object> Tutorial_GetFirstCard() const;
    Ref<Object> Tutorial_GetOkButton() const;

    // Returns whether the agency's stats count yet.
    static bool UsePlanPart();

    // Runs NextStateFunc if it is set.
    void NextState() { NextStateFunc(); }

    // Init clears it.
    Callback NextStateFunc;

  private:
    void SetTitle() override;

    // The plan step runs even before the agency's stats count.
    void OnPresentationEnd() override { PlanPart_State(); }

    Async<> RequestResult() override;
    void OnResultRefused() override;

    Ref<Object> ObjGguageBox, ObjLoadDesc;
};

} // namespace game
