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

void Control::OnKey(Key key) {
    if (key == Key::Enter && IsUsable()) OnTap();
}

} // namespace engine
