// Up to three stars, one after another.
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
    Async<> PlayNew(); // ends when the page below may change

  private:
    Ref<Animator> animator;
};

} // namespace game
