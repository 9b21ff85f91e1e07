#pragma once
#include "engine/core/object.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// The program does not use it.
struct RectTransformExtension {
    // Makes the object fill its parent, with its pivot in the centre.
    static void FullStretch(Object& object);
    // Changes the pivot and keeps the rectangle where it is.
    static void SetPivot(Object& object, Vec2 pivot);
};

} // namespace game::Narvo
