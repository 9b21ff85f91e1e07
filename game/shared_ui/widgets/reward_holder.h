// One reward of an event, which waits, is being received, or has been received. Its layout is UI/EventStage/RewardHolder.
#pragma once
#include "game/common/types/reward_type.h"
#include "game/shared_ui/widgets/animated_reward_slot.h"

namespace game {
using namespace engine;

class RewardHolder : public AnimatedRewardSlot {
    COMPONENT(RewardHolder)
  public:
    // Shows the holder with this reward.
    void SetReward(REWARD_TYPE type, long id, long count);
    // Drops whatever was playing, and shows the reward as waiting.
    void ShowReady();
};

} // namespace game
