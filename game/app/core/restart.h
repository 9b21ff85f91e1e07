// Starting the game anew without ending the program.
#pragma once

namespace game {

// Returns to the logo scene and forgets the signed-in player. Defined in wiring/restart.cpp.
void RestartGame();

// Returns whether the game restarts, or shows its start screens. What is asked for then belongs to the session that has ended.
bool HasSessionEnded();

// Forgets what a restart keeps for the same player, because the server does not tell it again. Call it when another one signs in.
void ForgetAccount();

} // namespace game
