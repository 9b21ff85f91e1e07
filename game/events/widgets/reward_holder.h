// One reward of an event, which waits, is being received, or has been received. Its layout is UI/EventStage/RewardHolder.
#pragma once
#include "engine/core/component.h"
#include "game/common/types/reward_type.h"

namespace engine {
class Animator;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class EventToolTip;

class RewardHolder : public Component {
    COMPONENT(RewardHolder)
  public:
    // Shows the holder with this reward.
    void SetReward(REWARD_TYPE type, long id, long count);
    void ShowReady();
    void ShowReceived();
    // Lets a copy of the picture rise from the holder, and stamps it.
    void PlayReceive();
    // Plays the shown holders one after another, each a little later than the last. Returns the last delay.
    static Async<double> PlayInTurn(std::vector<Ref<RewardHolder>> holders);

  private:
    Ref<Image> picture, risingPicture;
    Ref<Text> amount, risingAmount;
    Ref<Animator> animator;
    Ref<EventToolTip> tooltip;
};

} // namespace game
