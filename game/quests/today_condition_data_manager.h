// The tables of today's condition.
#pragma once
#include "engine/core/async.h"
#include <string>

namespace game {

class CTodayConditionDataManager {
  public:
    static void LoadTodayConditionTable();
    static void LoadTodayConditionSlotTable();
    // Asks for today's condition. Throws PacketException.
    static engine::Async<> SendPacket();
    // Returns the bonus of the current condition as a text, such as "+150" or "20%". Without a condition it is empty.
    static std::string GetEffectValue();
};

} // namespace game
