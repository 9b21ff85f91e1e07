/*
 * Runs a transition effect on its animator while an optional touch blocker is active. Play starts
 * HideAtEnd as a separate routine, so the animation is followed to its end even when the caller is
 * released earlier at a given ratio. A shared play counter tells a waiting Play whether it has
 * been replaced or stopped.
 */
#include "game/ui/feedback/fade_fx_animation_control.h"
#include "engine/anim/animator.h"

namespace game {

DESCRIBE(FadeFXAnimationControl, Component, FIELD(animator, ".", Optional), FIELD(animstate_name), FIELD(PreventTouch));

Async<> FadeFXAnimationControl::Play(float ratio, bool isActiveOut) {
    SetActive(true);
    if (PreventTouch) PreventTouch->SetActive(true);
    animator->Reset();
    animator->Play(animstate_name);
    playing = HideAtEnd(isActiveOut);
    // A second Play raises the counter from 1 to 2, so the first, still holding 1, finds a
    // difference and ends its caller's wait as cancelled.
    int play = ++playCount;
    co_await animator->Reach(ratio);
    if (play != playCount || !GetObject().IsActive()) co_await End();
}

Async<> FadeFXAnimationControl::HideAtEnd(bool isActiveOut) {
    co_await animator->Reach();
    co_await NextFrame(); // Whoever awaits the end goes first.
    if (PreventTouch) PreventTouch->SetActive(false);
    if (isActiveOut) SetActive(false);
}

void FadeFXAnimationControl::FxStopAllCoroutines() {
    playing.Stop();
    // Stopping the routine does not reach a Play that is still waiting; the changed counter does.
    ++playCount;
}

void FadeFXAnimationControl::SetDeactive() {
    FxStopAllCoroutines();
    SetActive(false);
    if (PreventTouch) PreventTouch->SetActive(false);
}

void FadeFXAnimationControl::Release() {
    animator->GetObject().Destroy();
    if (PreventTouch) PreventTouch->Destroy();
    GetObject().Destroy();
}

} // namespace game
