/*
 * Builds a pool of particle copies, scatters them around the object and flies each to a random
 * point near the target. Init has to fill the pool before Play, which moves only what it finds
 * there. The flights run side by side and share one arrival counter, which tells when the last
 * particle has landed.
 */
#include "game/story/missions/widgets/moving_dust_effect.h"
#include "engine/core/random.h"
#include "engine/ui/graphic.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/ui/common_popups/position_behavior.h"

namespace game {

DESCRIBE(MovingDustEffect, Component, FIELD(ParticleCopyObject), FIELD(ParticleCount), FIELD(Speed), FIELD(Scale),
         FIELD(TargetObject, "Target", Optional));

namespace {

// Random offsets whose signs lean to the positive side: each is reset to +1 six times in ten, and flips otherwise.
class Offsets {
  public:
    // After a negative sign the next is positive either way, by reset or by flip, so an axis never
    // goes negative twice running. In the long run about two signs in seven are negative.
    Vec2 Next(int below) {
        signs.x = NextSign(signs.x);
        signs.y = NextSign(signs.y);
        float x = float(RandomInt(0, below));
        float y = float(RandomInt(0, below));
        return {signs.x * x, signs.y * y};
    }

  private:
    // Returns 1 six times in ten, and else the opposite of the last sign.
    static float NextSign(float sign) { return RandomInt(0, 10) < 6 ? 1 : -sign; }

    Vec2 signs{1, 1};
};

} // namespace

void MovingDustEffect::OnWake() { ParticleCopyObject->SetActive(false); }

void MovingDustEffect::Init(int particleCount) {
    completeCnt = 0;
    // The new count is stored, so a later Init without an argument makes as many again.
    if (particleCount != KeepCount) ParticleCount = particleCount;
    for (Ref<Object> particle : Particle_list) particle->Destroy();
    Particle_list.clear();
    for (int made = 0; made < ParticleCount; ++made) {
        Ref<Object> particle = ParticleCopyObject->Copy(ObjectRef());
        particle->SetScale({Scale, Scale, particle->GetPlacement().scale.z});
        GameObjectHelperUtils::SetGameObjectLocalPositionToZero(particle);
        particle->SetActive(false);
        Particle_list.push_back(particle);
    }
}

void MovingDustEffect::Play(Callback completeAction) {
    constexpr int StartSpread = 100, TargetSpread = 50;
    OnComplete = completeAction;
    Offsets starts;
    // All particles get their starting places before the first flight begins.
    for (Ref<Object> particle : Particle_list) {
        Vec2 start = starts.Next(StartSpread);
        GameObjectHelperUtils::SetGameObjectLocalPosition2D(particle, start.x, start.y);
    }
    Offsets ends;
    for (Ref<Object> particle : Particle_list) {
        // The target's local position is used unconverted, so its parent's space must match that
        // of the particles.
        Vec3 target = GameObjectHelperUtils::GetLocalPosition(TargetObject);
        RunWhileShown(Fly(particle, Vec2(target.x, target.y) + ends.Next(TargetSpread)));
    }
}

Async<> MovingDustEffect::Fly(Ref<Object> particle, Vec2 target) {
    particle->SetActive(true);
    particle->Get<Graphic>()->SetAlpha(1);
    Ref<PositionBehavior> flight = particle->Get<PositionBehavior>();
    flight->Target_Position = target;
    co_await flight->Move(Speed);
    // With five particles, the fifth arrival since Init runs the action.
    if (++completeCnt >= int(Particle_list.size()) && OnComplete) OnComplete();
}

} // namespace game
