// The stories that the player can look back on.
#pragma once

namespace game {

class CMemberHistoryManager {
  public:
    static void LoadHistoryTable();
};

} // namespace game
