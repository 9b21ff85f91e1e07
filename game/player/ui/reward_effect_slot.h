// One reward on its way to the player: action points, gold and gems fly to the header, all else shrinks away.
#pragma once
#include "engine/core/component.h"
#include "game/player/types/intimacy_reward.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {

class RewardEffectSlot : public Component {
    COMPONENT(RewardEffectSlot)
  public:
    bool SetData(CIntimacyReward reward); // false: there is nothing to show, and the slot hides
    Async<> Play();                       // as rewards come by themselves
    Async<> PlayGachaItemEfx();           // as the player sends them on
    void Release();                       // at once
    const CIntimacyReward& GetReward() const { return Reward; }
    REWARD_TYPE GetRewardType() const { return _rwType; }

  private:
    Async<> Fly();
    Async<> StartMovePosition(Ref<Object> flying, float seconds);
    Async<> Shrink(float after, float seconds);
    Ref<Image> _img;
    Ref<Text> _count;
    Ref<Object> _trTarget;                   // the header's icon; none: it has none
    REWARD_TYPE _rwType = REWARD_TYPE::NONE; // that the header counts; none: it counts none of it
    bool _isUpdateHud = false;               // the header knows that it has arrived
    CIntimacyReward Reward;
};

} // namespace game
