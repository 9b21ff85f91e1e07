/*
 * Looks up objects by name among the hits recorded at press and release.
 */
#include "game/ui/common_popups/event_target.h"
#include "engine/input/input.h"

namespace game {

static Ref<Object> Named(const std::vector<Ref<Object>>& hits, std::string_view name) {
    // Returns the first match in the list's order. A recorded object may be gone by now, so each
    // is tested first.
    for (Ref<Object> hit : hits)
        if (hit && hit->GetName() == name) return hit;
    return {};
}

std::vector<Ref<Object>> EventTarget::CheckEventTarget(Vec2 place) { return Input::HitsAt(place); }

// Compares names only: two different objects of the same name also count.
bool EventTarget::CheckTarget(std::string_view name) const { return GetDownTarget(name) && GetUpTarget(name); }

Ref<Object> EventTarget::GetDownTarget(std::string_view name) const { return Named(DownResult, name); }

Ref<Object> EventTarget::GetUpTarget(std::string_view name) const { return Named(UpResult, name); }

} // namespace game
