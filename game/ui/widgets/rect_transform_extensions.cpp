/*
 * Turns a placement into its low and high edges, replaces one of them, and derives size and
 * position anew. The four public methods only choose axis, edge and sign.
 */
#include "game/ui/widgets/rect_transform_extensions.h"

namespace game {

using Part = float Vec2::*;

static void Set(Object& object, Part axis, bool isFar, float edge) {
    Placement place = object.GetPlacement();
    Vec2 low = Vec2(place.position) - place.size * place.pivot, high = low + place.size;
    (isFar ? high : low).*axis = edge;
    place.size = high - low;
    // The position is that of the pivot, so it must follow the new size. With edges -50 and 50 and
    // pivot 0.5, a bottom of -30 gives size 80 and position 10.
    Vec2 pivot = low + place.size * place.pivot;
    place.position = {pivot.x, pivot.y, place.position.z};
    object.Place(place);
}

void RectTransformExtensions::SetLeft(Ref<Object> object, float left) { Set(*object, &Vec2::x, false, left); }

// Negated because right and top insets count against the axis: 20 puts the edge at -20.
void RectTransformExtensions::SetRight(Ref<Object> object, float right) { Set(*object, &Vec2::x, true, -right); }

void RectTransformExtensions::SetTop(Ref<Object> object, float top) { Set(*object, &Vec2::y, true, -top); }

void RectTransformExtensions::SetBottom(Ref<Object> object, float bottom) { Set(*object, &Vec2::y, false, bottom); }

} // namespace game
