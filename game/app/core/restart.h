// Starting the game anew without ending the program.
#pragma once

namespace game {

// Returns to the logo scene and forgets the signed-in player. Defined in wiring/restart.cpp.
void RestartGame();

} // namespace game
