// The table of gacha boards.
#pragma once

namespace game {

class CEventGachaManager {
  public:
    static void LoadGachaBoardData();
};

} // namespace game
