// Moves one edge of an object; the others stay. Each counts inwards from the object's anchors.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

struct RectTransformExtensions {
    static void SetLeft(Ref<Object> object, float left);
    static void SetRight(Ref<Object> object, float right);
    static void SetTop(Ref<Object> object, float top);
    static void SetBottom(Ref<Object> object, float bottom);
};

} // namespace game
