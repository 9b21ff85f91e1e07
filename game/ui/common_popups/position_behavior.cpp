#include "game/ui/common_popups/position_behavior.h"
#include "engine/ui/image.h"

namespace game {

DESCRIBE(PositionBehavior, Component, FIELD(Target_Position));

Async<> PositionBehavior::Move(float speed, float postDelay) {
    const float whole = (Target_Position - GetObject().GetPlacement().position).Length();
    for (float now = whole > 0 ? speed : 0; now >= 1;) {
        Vec2 place = GetObject().GetPlacement().position, way = Target_Position - place;
        float left = way.Length();
        if (left > 0) GetObject().SetPosition(place + way * (now / left));
        if (Ref<Image> image = GetObject().Get<Image>()) image->SetAlpha(left / whole);
        now = speed * left / whole;
        co_await NextFrame();
    }
    co_await Seconds(postDelay);
}

} // namespace game
