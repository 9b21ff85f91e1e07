// What the directors of all scenes share: their steps run in one queue, and a step that fails ends in one message.
#pragma once
#include "game/app/loading/transaction_excutor.h"

namespace game {

Ref<CTransactionExcutor> QueueTransactions();
Async<> LoadScene(); // never comes back from a failure: the player is told, and starts again
void ReleaseScene(std::vector<int> uiIds); // and the HUD, and what pictures and sounds have left behind
// Takes the loading screen away. It does nothing before the static canvas exists.
void HideLoadingScreen();

} // namespace game
