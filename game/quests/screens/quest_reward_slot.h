// One reward of a quest: its icon, amount and tooltip, and the animation of its claim.
#pragma once
#include "engine/core/component.h"
#include "game/quests/quest_reward.h"

namespace engine {
class Animator;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class EventToolTip;

class QuestRewardSlot : public Component {
    COMPONENT(QuestRewardSlot)
  public:
    // Shows the slot. An unknown item gets neither icon nor tooltip.
    void Show(const QuestRewardData& reward, const std::string& amount);
    // Shows this icon, without a tooltip.
    void ShowIcon(long resourceId);
    void PlayReady();
    void PlayClaim();
    void PlayReceived();

  private:
    Ref<Image> icon, flyingIcon;
    Ref<Text> amountText, flyingAmountText;
    Ref<EventToolTip> toolTip;
    Ref<Animator> animator;
};

} // namespace game
