// The icon of one reward with its amount. Action points, gold and gems fly to the header, and all others shrink away.
#pragma once
#include "engine/core/component.h"
#include "game/common/types/intimacy_reward.h"

namespace engine {
class ClipPlayer;
class Image;
class Particles;
class Text;
} // namespace engine

namespace game {

class RewardEffectSlot : public Component {
    COMPONENT(RewardEffectSlot)
  public:
    // Gives the layout group as many columns as let this number of slots stand in rows of even length.
    static void InEvenRows(Ref<Object> slots, size_t count);
    // Shows the reward. Returns false, and hides the slot, if the reward has no icon.
    bool SetData(CIntimacyReward reward);
    // Plays the entrance.
    void PopIn();
    // Plays the entrance and then leaves, for rewards that wait for nobody.
    Async<> Leave();
    // Leaves at once, for a reward that the player has looked at.
    Async<> PlayGachaItemEfx();

    const CIntimacyReward& GetReward() const { return Reward; }

    REWARD_TYPE GetRewardType() const { return _rwType; }

  private:
    // Fades out everything but the icon.
    void FadeRest(float seconds);
    // Shrinks the icon after a delay. Both are in seconds.
    Async<> Shrink(float delay, float duration);
    Async<> Fly();
    Async<> StartMovePosition(Ref<Object> flying, Ref<Object> target);
    Ref<ClipPlayer> _ani;
    Ref<Particles> Glow;
    Ref<Image> _img;
    Ref<Text> _count;
    CIntimacyReward Reward;
    // The currency that the header counts up, or NONE.
    REWARD_TYPE _rwType = REWARD_TYPE::NONE;
    // Whether the header has been told that the icons arrived.
    bool _isUpdateHud = false;
};

} // namespace game
