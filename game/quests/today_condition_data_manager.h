// The tables of today's condition.
#pragma once

namespace game {

class CTodayConditionDataManager {
  public:
    static void LoadTodayConditionTable();
    static void LoadTodayConditionSlotTable();
};

} // namespace game
