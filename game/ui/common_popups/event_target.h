// Records what lay under the finger at a press and at its release, for screens that tell taps from swipes themselves.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

struct EventTarget {
    // Returns all touchable objects at this point, topmost first.
    static std::vector<Ref<Object>> CheckEventTarget(Vec2 place);
    // Returns whether an object of this name was hit at both the press and the release.
    bool CheckTarget(std::string_view name) const;
    // Both return null if no object of this name was hit.
    Ref<Object> GetDownTarget(std::string_view name) const;
    Ref<Object> GetUpTarget(std::string_view name) const;

    void Release() { *this = {}; }

    float GestureStartX = 0, GestureStartY = 0, GestureEndX = 0, GestureEndY = 0;
    std::vector<Ref<Object>> DownResult, UpResult;
};

} // namespace game
