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

// Returns whether something else lies over the object's centre, such as a popup that its button has opened.
static bool IsCovered(const Object& object) {
    const std::vector<Ref<Object>> hits = Input::HitsAt(object.ToWorld() * object.GetRect().Center());
    if (hits.empty()) return false;
    const Object* topmost = hits.front().Get();
    while (topmost != &object && !topmost->IsRoot()) topmost = &topmost->Parent();
    return topmost != &object;
}

void Control::OnKey(Key key) {
    if (key == Key::Enter && IsUsable() && !IsCovered(GetObject())) OnTap();
}

} // namespace engine
