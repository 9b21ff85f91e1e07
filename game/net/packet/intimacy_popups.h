// The gains in intimacy that an answer has brought, shown one after another.
#pragma once
#include "game/player/items/reward_db.h"

namespace game {

void ShowIntimacyPopups(const std::vector<RewardDB::intimacyReward>& gains); // after whoever has asked has gone on

} // namespace game
