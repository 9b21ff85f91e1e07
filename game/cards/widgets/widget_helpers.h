// Small things that the card widgets and screens have in common.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Slider;
}

namespace game {
using namespace engine;

// Sets the gauge to value / maximum and shows its fill only above 0. A maximum of 0 counts as reached.
void SetGauge(Slider& gauge, long value, long maximum);

// Returns the components in the object and in its active descendants, even while the object itself is hidden.
template <class T> std::vector<Ref<T>> ActiveParts(const Object& object) {
    std::vector<Ref<T>> parts;
    if (Ref<T> own = object.Get<T>()) parts.push_back(own);
    for (Ref<Object> child : object.Children()) {
        if (!child->IsActiveSelf()) continue;
        std::vector<Ref<T>> below = ActiveParts<T>(*child);
        parts.insert(parts.end(), below.begin(), below.end());
    }
    return parts;
}

} // namespace game
