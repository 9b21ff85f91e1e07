// The local server's packet for tours, which hands out whatever is asked for.
#pragma once
#include "game/common/records/reward_db.h"

namespace host {

// Takes a reward record as JSON, such as {"gold": 300}. The answer is applied like that of any packet.
engine::Async<game::RewardDB> AskForGoods(std::string wanted);

} // namespace host
