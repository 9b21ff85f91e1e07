// QuestRewardData, one of the up to three rewards of a daily quest or an achievement.
#pragma once
#include "game/common/types/reward_type.h"

namespace game {

constexpr int MaxQuestRewards = 3;

struct QuestRewardData {
    REWARD_TYPE Reward_Type = REWARD_TYPE::NONE;
    // The item's id, if the reward is an item.
    long Reward_ID = 0;
    int Reward_Value = 0;
};

} // namespace game
