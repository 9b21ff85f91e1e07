// One reward in a row of rewards: it waits, flies up when it is claimed, and then shows as received.
// A derived class fills in the picture, the amount and the tooltip.
#pragma once
#include "engine/core/object.h"
#include "engine/core/time.h"

namespace engine {
class Animator;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class EventToolTip;

class AnimatedRewardSlot : public Component {
    COMPONENT(AnimatedRewardSlot)
  public:
    void PlayReady();
    // Lets a copy of the picture rise from the slot, and stamps it.
    void PlayClaim();
    void PlayReceived();

    // Plays the claim of the shown slots one after another, each a little later than the last. Returns the last delay.
    template <class Slot> static Async<double> PlayInTurn(std::vector<Ref<Slot>> slots) {
        constexpr double DelayStep = 0.1;
        double delay = 0;
        for (Ref<Slot> slot : slots) {
            if (!slot->GetObject().IsActiveSelf()) continue;
            slot->PlayClaim();
            delay += DelayStep;
            co_await Seconds(delay);
        }
        co_return delay;
    }

  protected:
    Ref<Image> icon, flyingIcon;
    Ref<Text> amountText, flyingAmountText;
    Ref<EventToolTip> toolTip;
    Ref<Animator> animator;
};

} // namespace game
