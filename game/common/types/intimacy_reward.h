// One entry of a list of rewards. Despite its name it stands for any reward.
#pragma once
#include "game/common/types/reward_type.h"

namespace game {

struct CIntimacyReward {
    // The type of the reward. It may be NONE for an item or a costume, whose id is enough.
    REWARD_TYPE IntimacyWay = REWARD_TYPE::NONE;
    // The id, or 0 for a currency.
    long IntimacyReward = 0;
    // The amount.
    long IntimacyRewardVol = 0;
};

} // namespace game
