#include "engine/ui/control.h"
#include "engine/core/describe.h"
#include "engine/input/input.h"

namespace engine {

DESCRIBE(Control, Widget, FIELD(interactable));

bool Control::IsUsable() const {
    if (!interactable || !IsEnabled() || !GetObject().IsActive()) return false;
    Ref<Group> group = GetObject().InParents<Group>();
    while (group) {
        if (!group->interactable && group->IsEnabled()) return false;
        Object& object = group->GetObject();
        group = object.IsRoot() ? nullptr : object.Parent().InParents<Group>();
    }
    return true;
}

// Returns whether a finger at the object's centre would touch the object. It would not if the button's popup lay there.
static bool IsInReach(const Object& object) {
    const std::vector<Ref<Object>> hits = Input::HitsAt(object.ToWorld() * object.GetRect().Center());
    for (const Object* hit = hits.empty() ? nullptr : hits.front().Get(); hit; hit = hit->IsRoot() ? nullptr : &hit->Parent())
        if (hit == &object) return true;
    return false;
}

void Control::OnKey(Key key) {
    if (key == Key::Enter && IsUsable() && IsInReach(GetObject())) OnTap();
}

} // namespace engine
