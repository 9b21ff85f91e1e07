// The table of main quests.
#pragma once
#include "engine/core/async.h"

namespace game {

class CMainQuestManager {
  public:
    static void LoadMainQuestTable();
    // Draws the lobby's main-quest button, and ends when its opening animation has, if one is owed.
    static engine::Async<> CheckShowOpenMainQuest();
};

} // namespace game
