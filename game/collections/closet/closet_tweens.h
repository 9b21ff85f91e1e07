// Moves the closet's panels and menus by the tweens that their layouts give them.
#pragma once
#include "engine/anim/stored_tween.h"

namespace game {

// Plays the object's tweens on to their end.
inline void PlayTweens(engine::Ref<engine::Object> object) {
    for (auto tween : engine::StoredTween::On(*object)) tween->Forwards();
}

// Takes the object's tweens back to their start.
inline void RewindTweens(engine::Ref<engine::Object> object) {
    for (auto tween : engine::StoredTween::On(*object)) tween->Backwards();
}

} // namespace game
