// What clips call at certain moments: <events time="0.5" method="OnAniComplete"/>
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"

namespace engine {
class Animator;
}

namespace game {
using namespace engine;

class AnimatorOnComplete : public Component {
    COMPONENT(AnimatorOnComplete)
  public:
    void OnAniComplete(); // hides the object around it
    void OnAniEnableFalse(); // stops its animator, and lets it go on
    void OnAniEnableTrue();
    void OnAniCompleteStateFalse(); // back to rest

    void MemberStoryOpenAnimationCompleteCallback() { MemberStoryOpened(1); }

    Event<int> MemberStoryOpened;

  private:
    Ref<Animator> animator;
};

} // namespace game
