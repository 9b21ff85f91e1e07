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

// The control keeps the focus below a popup that it has opened, but a key must not tap what a finger could not.
void Control::OnKey(Key key) {
    const Object& object = GetObject();
    if (key == Key::Enter && IsUsable() && Input::Reaches(object, object.ToWorld() * object.GetRect().Center())) OnTap();
}

} // namespace engine
