// Scatters a handful of particles around its object, and lets them fly to a target.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"

namespace game {

class MovingDustEffect : public Component {
    COMPONENT(MovingDustEffect)
  public:
    static constexpr int KeepCount = -1;

    void SetTarget(Ref<Object> target) { TargetObject = target; }

    // Makes the particles anew.
    void Init(int particleCount = KeepCount);
    // The action runs when all particles have arrived, so never without any. Arrivals count from the last Init on.
    void Play(Callback completeAction = {});

  private:
    void OnWake() override;
    Async<> Fly(Ref<Object> particle, Vec2 target);

    // Needs a PositionBehavior and a graphic.
    Ref<Object> ParticleCopyObject;
    std::vector<Ref<Object>> Particle_list;
    int ParticleCount = 0;
    float Speed = 0, Scale = 1;
    Ref<Object> TargetObject;
    Callback OnComplete;
    int completeCnt = 0;
};

} // namespace game
