// One reward of a quest: its icon, amount and tooltip, and the animation of its claim.
#pragma once
#include "game/quests/quest_reward.h"
#include "game/shared_ui/widgets/animated_reward_slot.h"

namespace game {
using namespace engine;

class QuestRewardSlot : public AnimatedRewardSlot {
    COMPONENT(QuestRewardSlot)
  public:
    // Shows the slot. An unknown item gets neither icon nor tooltip.
    void Show(const QuestRewardData& reward, const std::string& amount);
    // Shows this icon, without a tooltip.
    void ShowIcon(long resourceId);
};

} // namespace game
