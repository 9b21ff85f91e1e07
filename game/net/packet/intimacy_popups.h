// The gains in intimacy that an answer has brought, shown one after another.
// Defined in wiring/packets/intimacy_popups.cpp.
#pragma once
#include "game/common/records/reward_db.h"

namespace game {

void ShowIntimacyPopups(const std::vector<RewardDB::intimacyReward>& gains); // after whoever has asked has gone on

} // namespace game
