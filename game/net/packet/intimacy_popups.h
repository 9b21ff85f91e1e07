// The gains in intimacy that an answer has brought, shown one after another.
// Defined in wiring/packets/intimacy_popups.cpp.
#pragma once
#include "game/common/records/reward_db.h"

namespace game {

// The popups begin on the next frame, after the request's sender has handled the answer.
void IntimacyProcess(const std::vector<RewardDB::intimacyReward>& gains);

} // namespace game
