/*
 * Draws a line by setting the width and the z angle of its object. SetLineLength must come before
 * LineEffect, which grows the line to the stored length.
 */
#include "game/story/map/wheel/line_object_control.h"
#include "engine/ui/image.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include <cmath>
#include <numbers>

namespace game {

DESCRIBE(LineObjectControl, Component, FIELD(LineImage, "."));
DESCRIBE(MapScenarioObjectControl, Component);

// Leaves lineLength alone, so the tween can pass through smaller widths.
void LineObjectControl::SetWidth(double width) { GameObjectHelperUtils::SetGameObjectSizeWidth(LineImage->ObjectRef(), float(width)); }

void LineObjectControl::SetLineLength(float length) {
    lineLength = length;
    SetWidth(length);
}

void LineObjectControl::LookAt(Ref<Object> target) {
    Vec2 way = target->GetWorldPosition() - GetObject().GetWorldPosition();
    // A target equally far right and up gives 45 degrees.
    GameObjectHelperUtils::SetGameObjectAngle_Z(ObjectRef(), std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
}

Tween LineObjectControl::LineEffect() { return Tween::Of(this, 0, lineLength, 1, &Self::SetWidth); }

} // namespace game
