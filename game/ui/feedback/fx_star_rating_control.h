// Up to three stars, one after another. The program does not use it.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"

namespace engine {
class Animator;
}

namespace game {
using namespace engine;

class FXStarRatingControl : public Component {
    COMPONENT(FXStarRatingControl)
  public:
    void Play(int stars);
    void PlayNoStar();
    // Plays the opening animation, and returns at the point where the page below may change.
    Async<> PlayNew();

  private:
    Ref<Animator> animator;
};

} // namespace game
