// The handlers of animation events, such as <events time="0.5" method="OnAniComplete"/>.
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
    // Hides the parent object.
    void OnAniComplete();
    // These two disable and enable the object's animator.
    void OnAniEnableFalse();
    void OnAniEnableTrue();
    // Plays the idle state.
    void OnAniCompleteStateFalse();

    void MemberStoryOpenAnimationCompleteCallback() { MemberStoryOpened(1); }

    Event<int> MemberStoryOpened;

  private:
    Ref<Animator> animator;
};

} // namespace game
