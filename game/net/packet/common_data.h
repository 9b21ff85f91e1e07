// What any answer may tell beside the data that was asked for: the player's record, what was granted, badges and alarms.
// Defined in wiring/packets/common_data.cpp.
#pragma once
#include "game/net/packet/packet.h"

namespace game {

// Each member goes to the features that keep it, in the answer's order. Throws at one that makes no sense; those before it count.
void ResponseCommonProcess(PacketAnswer& answer, const Json& members);

} // namespace game
