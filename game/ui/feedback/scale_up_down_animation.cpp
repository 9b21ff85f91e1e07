/*
 * Tweens all three axes to the same scale and back without end; with the defaults, one round trip
 * takes two seconds.
 */
#include "game/ui/feedback/scale_up_down_animation.h"
#include "engine/tween/tween.h"

namespace game {

DESCRIBE(ScaleUpDownAnimation, Component, FIELD(Duration), FIELD(Target_Scale));

void ScaleUpDownAnimation::StartAnimation() {
    ScaleTo(GetObject(), {Target_Scale, Target_Scale, Target_Scale}, Duration, Ease::OutQuad).Repeat(-1, Loop::ToAndFro);
}

} // namespace game
