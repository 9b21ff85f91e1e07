/*
 * Restarts each tween in the array when the component is enabled, provided that PlayOnEnableed is
 * set.
 */
#include "game/ui/feedback/tween_animation_array_wrapper.h"

namespace game {

DESCRIBE(TweenAnimationArrayWrapper, Component, FIELD(Animation_Array), FIELD(PlayOnEnableed));

void TweenAnimationArrayWrapper::OnEnable() {
    if (!PlayOnEnableed) return;
    for (Ref<StoredTween> tween : Animation_Array) tween->Restart();
}

} // namespace game
