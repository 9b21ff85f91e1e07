// The tables of today's condition.
#pragma once
#include "engine/core/async.h"

namespace game {

class CTodayConditionDataManager {
  public:
    static void LoadTodayConditionTable();
    static void LoadTodayConditionSlotTable();
    // Asks for today's condition. Throws PacketException.
    static engine::Async<> SendPacket();
};

} // namespace game
