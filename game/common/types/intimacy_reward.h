// One entry of any list of rewards, for those who show it.
#pragma once
#include "game/common/types/reward_type.h"

namespace game {

struct CIntimacyReward {
    REWARD_TYPE IntimacyWay = REWARD_TYPE::NONE; // none, too, for an item or a costume by its id
    long IntimacyReward = 0; // the id; of a currency: 0
    long IntimacyRewardVol = 0; // how much, or how many
};

} // namespace game
