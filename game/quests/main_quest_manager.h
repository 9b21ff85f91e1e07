// The table of main quests.
#pragma once

namespace game {

class CMainQuestManager {
  public:
    static void LoadMainQuestTable();
};

} // namespace game
