/*
 * Edits an object's placement by changing a local copy and handing it back through Place; without
 * that last call nothing moves.
 */
#include "game/scenario/narvo/commands/rect_transform_extension.h"

namespace game::Narvo {

void RectTransformExtension::FullStretch(Object& object) {
    Placement placement = object.GetPlacement();
    placement.pivot = {0.5f, 0.5f};
    placement.anchorMin = {0, 0};
    placement.anchorMax = {1, 1};
    placement.position = {0, 0, placement.position.z};
    placement.size = {0, 0};
    object.Place(placement);
}

void RectTransformExtension::SetPivot(Object& object, Vec2 pivot) {
    Placement placement = object.GetPlacement();
    // Must be worked out before the pivot changes. For a size of 100 by 50, going from (0.5, 0.5)
    // to (0, 0) gives a local offset of (-50, -25).
    Vec2 pivotInWorld = object.ToWorld() * ((pivot - placement.pivot) * object.GetSize());
    placement.pivot = pivot;
    object.Place(placement);
    object.SetWorldPosition(pivotInWorld);
}

} // namespace game::Narvo
