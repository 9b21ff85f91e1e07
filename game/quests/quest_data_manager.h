// The table of daily quests.
#pragma once

namespace game {

class CQuestDataManager {
  public:
    static void LoadQuestData();
};

} // namespace game
