/*
 * Restarts an animator in a state picked by star count, or in a fixed opening or idle state.
 */
#include "game/ui/feedback/fx_star_rating_control.h"
#include "engine/anim/animator.h"

namespace game {

DESCRIBE(FXStarRatingControl, Component, FIELD(animator, "."));

void FXStarRatingControl::Play(int stars) {
    SetActive(true);
    animator->Reset();
    // A count of 2 plays "Fx_Play02" and 0 plays "Fx_Play00"; counts outside 0 to 3 show the idle
    // state.
    animator->Play(stars >= 0 && stars <= 3 ? "Fx_Play0" + std::to_string(stars) : "Fx_Idle");
}

void FXStarRatingControl::PlayNoStar() { animator->Play("Fx_Idle"); }

Async<> FXStarRatingControl::PlayNew() {
    animator->Reset();
    animator->Play("Fx_Open01");
    constexpr float RevealPoint = 0.4f;
    co_await animator->Reach(RevealPoint);
}

} // namespace game
