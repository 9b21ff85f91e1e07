// The tutorial that walks a new player through the lobby.
#pragma once
#include "game/tutorial/lobby/lobby_tutorial.h"

namespace game {

class TutorialRenewalMainLobby : public LobbyTutorial {
    POPUP(TutorialRenewalMainLobby, TUTORIAL_MAINLOBBY)

    Async<> Walk() override;
    Async<> PauseBeforeSave() override;
    Async<> ShowCarousel();
    Async<> OpenDrawer();
};

} // namespace game
