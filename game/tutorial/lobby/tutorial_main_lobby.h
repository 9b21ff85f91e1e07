// The walk through an earlier lobby, which had attendance on its top bar, and the closet and friends on its bottom bar.
// Nothing opens it; its layout is UI/Tutorial/Prefab/Popup_MainLobby_Tutorial.
#pragma once
#include "game/tutorial/lobby/lobby_tutorial.h"

namespace game {

class TutorialMainLobby : public LobbyTutorial {
    COMPONENT(TutorialMainLobby)
  public:
    // Offers the skip while either skip button is shown.
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    void OnDisable() override;
    void OnSkip() override;
    Async<> Walk() override;
    Async<> PauseBeforeSave() override;

    Async<> PressCarouselSkipButton();
    Async<> ShowCarousel();
    Async<> ExplainBarButton(std::string path, std::string key);
    Async<> OpenDrawer();
    Async<> GuideToGachaAtTaps();

    // The carousel's own skip button, whose press is not reported as a skip.
    Ref<Button> tmpSkipBtn;
    // The last line's box for a player who is not an adult.
    Ref<Object> coppaTipBox;
    // It outlasts the shot that has aimed it.
    std::optional<TouchGuide> guide;
    bool wasSkippedWhileTakingTaps = false;
};

} // namespace game
