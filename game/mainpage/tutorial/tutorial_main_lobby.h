// The walk through an earlier lobby, which had attendance on its top bar, and the closet and friends on its bottom bar.
// Nothing opens it; its layout is UI/Tutorial/Prefab/Popup_MainLobby_Tutorial.
#pragma once
#include "game/mainpage/tutorial/lobby_tutorial.h"

namespace game {

class TutorialMainLobby : public LobbyTutorial {
    COMPONENT(TutorialMainLobby)
  public:
    // Offers the skip while either skip button is shown.
    void OnBackKeyPress() override;
    void DoSkip() override;

  private:
    void OnWake() override;
    void OnDisable() override;
    Async<> Shot(int shot) override;

    int LastShot() const override { return 12; }

    void PressCarouselSkipButton();
    Async<> ExplainBarButton(std::string path, std::string key);
    Async<> GuideToGachaAtTaps();

    Async<> Step2();
    Async<> Step3();
    Async<> Step4();
    Async<> Step5();
    Async<> Step6();
    Async<> Step7();
    Async<> Step8();
    Async<> Step9();
    Async<> Step10();
    Async<> Step11();
    Async<> Step12();

    // The carousel's own skip button, whose press is not reported as a skip.
    Ref<Button> tmpSkipBtn;
    // The last line's box for a player who is not an adult.
    Ref<Object> coppaTipBox;
    // It outlasts the shot that has aimed it.
    std::optional<TouchGuide> guide;
    bool wasSkippedWhileTakingTaps = false;
};

} // namespace game
