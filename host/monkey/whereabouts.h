// Says where the random player is.
#pragma once
#include <string>

namespace host::Whereabouts {

// Returns whether a login has led on from the title. Only a restart leads back.
bool IsInGame();
// Returns whether the player has logged in and has yet to finish the main tutorial.
bool IsInTutorial();
// Returns whether the launcher is at work and the title cannot be touched yet.
bool IsLaunching();
// Returns whether a request, a load or a fade is under way, so that the player can only wait.
bool IsLoading();
// Returns whether the lobby is on the screen, with or without popups over it.
bool IsInLobby();
// Lists all that keeps the lobby from being on the screen, uncovered and ready for taps. The text is empty if nothing does.
// During the tutorial, which opens the lobby late, the story map counts as well.
std::string DescribeWhyLobbyIsNotIdle();

} // namespace host::Whereabouts
