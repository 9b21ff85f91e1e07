// What the directors of all scenes share: their steps run in one queue, and a step that fails ends in one message.
#pragma once
#include "game/app/loading/transaction_excutor.h"

namespace game {

// Registers the usual progress view, and returns the queue for a scene's load steps.
Ref<CTransactionExcutor> QueueTransactions();
// Runs the queued steps. After a failure it never returns: the player is offered a restart.
Async<> LoadScene();
// Tells the player that downloaded data cannot be loaded, and restarts the game. Damaged files are deleted first, so that the next launch
// fetches them: it compares only their sizes, and would fail at the same place each time. It never returns.
// Defined in patch/screens/unreadable_data.cpp.
Async<> ReportUnreadableData();
// Destroys the HUD and these screens, and clears the caches of pictures, effect sounds and voices.
void ReleaseScene(std::vector<int> uiIds);
// Takes the loading screen away. It does nothing before the static canvas exists.
void HideLoadingScreen();

} // namespace game
