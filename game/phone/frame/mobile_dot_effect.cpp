/*
 * Plays the dots' tweens in rounds: start all, wait for all to end, pause, and start again.
 */
#include "game/phone/frame/mobile_dot_effect.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"

namespace game {

DESCRIBE(MobileDotEffect, Component, FIELD(_arrDot, "."), FIELD(_fRestartDelay));

void MobileDotEffect::PlayAnimation() {
    for (Ref<StoredTween> dot : _arrDot) dot->Restart();
    round = AwaitRound();
}

Async<> MobileDotEffect::AwaitRound() {
    for (Ref<StoredTween> dot : _arrDot) co_await dot->End();
    EndAnimation();
}

void MobileDotEffect::EndAnimation() {
    // A round that ends while the dots are hidden or disabled starts no pause, so the loop stays
    // stopped until PlayAnimation is called again.
    if (GetObject().IsActive() && IsEnabled()) pause = RestartAnimation();
}

Async<> MobileDotEffect::RestartAnimation() {
    co_await Seconds(_fRestartDelay);
    PlayAnimation();
}

} // namespace game
