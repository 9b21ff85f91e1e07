/*
 * Handlers that animation events find by name, so a renamed method must also be renamed in
 * DESCRIBE and in the animation data.
 */
#include "game/ui/feedback/animator_on_complete.h"
#include "engine/anim/animator.h"

namespace game {

DESCRIBE(AnimatorOnComplete, Component, FIELD(animator, "."), METHOD(OnAniComplete), METHOD(OnAniEnableFalse), METHOD(OnAniEnableTrue),
         METHOD(OnAniCompleteStateFalse), METHOD(MemberStoryOpenAnimationCompleteCallback));

// This object disappears along with its parent.
void AnimatorOnComplete::OnAniComplete() { GetObject().Parent().SetActive(false); }

void AnimatorOnComplete::OnAniEnableFalse() { animator->SetEnabled(false); }

void AnimatorOnComplete::OnAniEnableTrue() { animator->SetEnabled(true); }

void AnimatorOnComplete::OnAniCompleteStateFalse() { animator->Play("Fx_Idle"); }

} // namespace game
