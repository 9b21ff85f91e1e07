// One reward in a row of rewards: it waits, flies up when it is claimed, and then shows as received.
// A derived class fills in the picture, the amount and the tooltip.
#pragma once
#include "engine/core/component.h"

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

  protected:
    Ref<Image> icon, flyingIcon;
    Ref<Text> amountText, flyingAmountText;
    Ref<EventToolTip> toolTip;
    Ref<Animator> animator;
};

} // namespace game
