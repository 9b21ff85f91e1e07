#include "game/ui/feedback/fade_fx_animation_control.h"
#include "engine/anim/animator.h"

namespace game {

DESCRIBE(FadeFXAnimationControl, Component, FIELD(animator, ".", Optional), FIELD(animstate_name), FIELD(PreventTouch));

Async<> FadeFXAnimationControl::Play(float ratio, bool isActiveOut) {
    SetActive(true);
    if (PreventTouch) PreventTouch->SetActive(true);
    animator->Reset();
    animator->Play(animstate_name);
    playing = End(isActiveOut);
    co_await animator->Reach(ratio);
}

Async<> FadeFXAnimationControl::End(bool isActiveOut) {
    co_await animator->Reach();
    co_await NextFrame(); // after whoever waits for the end
    if (PreventTouch) PreventTouch->SetActive(false);
    if (isActiveOut) SetActive(false);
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
