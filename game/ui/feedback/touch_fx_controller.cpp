#include "game/ui/feedback/touch_fx_controller.h"
#include "engine/anim/particles.h"
#include "engine/input/input.h"

namespace game {

DESCRIBE(TouchFxController, Component, FIELD(_rtFxTouch, "."));

void TouchFxController::OnFrame() {
    for (const Finger& finger : Input::Fingers()) {
        if (finger.phase != Phase::Began) continue;
        for (Ref<Particles> fx : _rtFxTouch) {
            fx->GetObject().SetWorldPosition(finger.place);
            fx->Clear();
            fx->Play();
        }
        return; // of several fingers, the first
    }
}

} // namespace game
