// The walk through an earlier lobby, which had attendance on its top bar, and the closet and friends on its bottom bar.
// Nothing opens it; its layout is UI/Tutorial/Prefab/Popup_MainLobby_Tutorial.
#pragma once
#include "game/tutorial/lobby/lobby_tutorial.h"

namespace game {

class TutorialMainLobby : public LobbyTutorial {
    COMPONENT(TutorialMainLobby)

    Async<> Walk() override;

    double PauseBeforeSave() const override { return DelayTime; }

    void OnSkipButton() override;
    Async<> ShowCarousel();
    Async<> OpenDrawer();
};

} // namespace game
