// Plays a particle effect once, and hides it when all its particles are gone.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

class CCosmeticPartsEffectController : public Component {
    COMPONENT(CCosmeticPartsEffectController)
  public:
    void InitPatsEffectController(Ref<Object> partsEffect) { parts_effect_object = partsEffect; }

    // Starts the effect, unless it is still playing.
    void EnablePartsEffect();
    // Moves the effect to a world position first.
    void EnablePartsEffect(Vec2 position);

  private:
    Async<> PlayOnce();

    Ref<Object> parts_effect_object;
    Routine partsEffectCoroutine;
};

} // namespace game
