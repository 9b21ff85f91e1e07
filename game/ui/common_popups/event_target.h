// One press of a finger and its release: what lay below it at both, for screens that tell taps from swipes by themselves.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

struct EventTarget {
    static std::vector<Ref<Object>> CheckEventTarget(Vec2 place); // all that can be touched there, from the top down
    bool CheckTarget(std::string_view name) const; // below the finger at both
    Ref<Object> GetDownTarget(std::string_view name) const; // none: it was not there
    Ref<Object> GetUpTarget(std::string_view name) const;

    void Release() { *this = {}; }

    float GestureStartX = 0, GestureStartY = 0, GestureEndX = 0, GestureEndY = 0;
    std::vector<Ref<Object>> DownResult, UpResult;
};

} // namespace game
