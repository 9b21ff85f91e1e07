/*
 * Shows a particle effect object, stops its systems when their time is up, and hides it once none
 * is alive, through one coroutine that both starting methods share.
 */
#include "game/collections/closet/page/cosmetic_parts_effect_controller.h"
#include "engine/anim/particles.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"

namespace game {

DESCRIBE(CCosmeticPartsEffectController, Component, FIELD(parts_effect_object, "Fx", Optional));

void CCosmeticPartsEffectController::EnablePartsEffect() {
    if (!partsEffectCoroutine.IsRunning()) partsEffectCoroutine = PlayOnce();
}

// The object moves even while its effect is still playing, and the effect then carries on there
// without restarting.
void CCosmeticPartsEffectController::EnablePartsEffect(Vec2 position) {
    parts_effect_object->SetWorldPosition(position);
    EnablePartsEffect();
}

// A system that loops is stopped once its first particles have had their time.
Async<> CCosmeticPartsEffectController::PlayOnce() {
    double start = Time::Game();
    Shown effect(parts_effect_object);
    for (bool isAlive = true; isAlive;) {
        isAlive = false;
        for (Ref<Particles> system : parts_effect_object->AllInChildren<Particles>()) {
            isAlive |= system->IsAlive();
            // With a duration of 2 and a lives.y of 1, a system still playing is cut off after
            // more than 3 seconds.
            if (!system->IsPlaying() || Time::Game() - start <= system->duration + system->lives.y) continue;
            system->Stop();
            system->Clear();
        }
        co_await NextFrame();
    }
}

} // namespace game
