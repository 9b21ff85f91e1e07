/*
 * Lets animation events hide the parent or control the animator through methods registered by
 * name, and plays the effects of a star rating.
 */
#include "game/ui/feedback/animation_relays.h"
#include "engine/anim/animator.h"

namespace game {

DESCRIBE(AnimatorOnComplete, Component, FIELD(animator, "."), METHOD(OnAniComplete), METHOD(OnAniEnableFalse), METHOD(OnAniEnableTrue),
         METHOD(OnAniCompleteStateFalse), METHOD(MemberStoryOpenAnimationCompleteCallback));
DESCRIBE(FXStarRatingControl, Component, FIELD(animator, "."));

void AnimatorOnComplete::OnAniComplete() { GetObject().Parent().SetActive(false); }
void AnimatorOnComplete::OnAniEnableFalse() { animator->SetEnabled(false); }
void AnimatorOnComplete::OnAniEnableTrue() { animator->SetEnabled(true); }
void AnimatorOnComplete::OnAniCompleteStateFalse() { animator->Play("Fx_Idle"); }

void FXStarRatingControl::Play(int stars) {
    SetActive(true);
    animator->Reset();
    // Two stars play "Fx_Play02"; a count outside 0 to 3 falls back to the idle state.
    animator->Play(stars >= 0 && stars <= 3 ? "Fx_Play0" + std::to_string(stars) : "Fx_Idle");
}
void FXStarRatingControl::PlayNoStar() { animator->Play("Fx_Idle"); }
// Unlike Play, this does not activate the object. Whoever awaits it continues once the animator
// reaches 0.4, which need not be the end of the animation.
Async<> FXStarRatingControl::PlayNew() {
    animator->Reset();
    animator->Play("Fx_Open01");
    co_await animator->Reach(0.4f);
}

} // namespace game
