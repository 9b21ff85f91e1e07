/*
 * Moves an object toward its target frame by frame, with steps and alpha that shrink with the
 * remaining distance.
 */
#include "game/ui/common_popups/position_behavior.h"
#include "engine/ui/image.h"

namespace game {

DESCRIBE(PositionBehavior, Component, FIELD(Target_Position));

Async<> PositionBehavior::Move(float speed, float postDelay, bool destroyOnComplete) {
    float originDistance = (Target_Position - GetObject().GetPlacement().position).Length();
    // An object already at its target skips the loop, which divides by this distance.
    float step = originDistance > 0 ? speed : 0;
    while (step >= 1) {
        Vec2 position = GetObject().GetPlacement().position;
        Vec2 toTarget = Target_Position - position;
        float distance = toTarget.Length();
        if (distance > 0) GetObject().SetPosition(position + toTarget * (step / distance));
        if (Ref<Image> image = GetObject().Get<Image>()) image->SetAlpha(distance / originDistance);
        // Speed 10 over 100 units gives steps of 10, 10, 9 and 8. The loop ends once a step would
        // be below one unit.
        step = speed * distance / originDistance;
        co_await NextFrame();
    }
    co_await Seconds(postDelay);
    if (destroyOnComplete) GetObject().Destroy();
}

} // namespace game
