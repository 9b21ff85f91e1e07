// One reward on its way to the player: action points, gold and gems fly to the header, all else shrinks away.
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
    static void InEvenRows(Ref<Object> slots, size_t count); // before they are made
    bool SetData(CIntimacyReward reward); // false: there is nothing to show, and the slot hides
    void PopIn(); // to stay until it is sent on its way
    Async<> Leave(); // as rewards do that come by themselves
    Async<> PlayGachaItemEfx(); // as those do that the player has looked at

    const CIntimacyReward& GetReward() const { return Reward; }

    REWARD_TYPE GetRewardType() const { return _rwType; }

  private:
    void FadeRest(float seconds);
    Async<> Shrink(float after, float seconds);
    Async<> Fly();
    Async<> StartMovePosition(Ref<Object> flying, Ref<Object> target);
    Ref<ClipPlayer> _ani;
    Ref<Particles> Glow;
    Ref<Image> _img;
    Ref<Text> _count;
    CIntimacyReward Reward;
    REWARD_TYPE _rwType = REWARD_TYPE::NONE; // that the header counts; none: it counts nothing of it
    bool _isUpdateHud = false; // the header has been told
};

} // namespace game
