/*
 * Watches the fingers each frame and, when a touch begins on an untouched screen, moves the
 * particle effects there and restarts them.
 */
#include "game/ui/feedback/touch_fx_controller.h"
#include "engine/anim/particles.h"
#include "engine/input/input.h"
#include <algorithm>
#include <utility>

namespace game {

DESCRIBE(TouchFxController, Component, FIELD(_rtFxTouch, "."));

static bool IsDown(const Finger& finger) { return finger.phase != Phase::Ended && finger.phase != Phase::Cancelled; }

void TouchFxController::OnFrame() {
    const std::vector<Finger>& fingers = Input::Fingers();
    // Stores this frame's state and returns the previous one. It runs before the early return, so
    // that lifting the last finger is noticed too.
    bool wasTouched = std::exchange(isTouched, std::ranges::any_of(fingers, IsDown));
    auto first = std::ranges::find(fingers, Phase::Began, &Finger::phase);
    if (wasTouched || first == fingers.end()) return;
    for (Ref<Particles> fx : _rtFxTouch) {
        fx->GetObject().SetWorldPosition(first->position);
        fx->Clear();
        fx->Play();
    }
}

} // namespace game
