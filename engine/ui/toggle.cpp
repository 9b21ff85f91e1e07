#include "engine/ui/toggle.h"
#include <algorithm>
#include "engine/core/describe.h"

namespace engine {

DESCRIBE(Toggle, Control, FIELD(on), FIELD(onObject), FIELD(offObject), FIELD(group));
DESCRIBE(ToggleGroup, Component, FIELD(canBeNone));

void Toggle::OnWake() {
    if (!group) group = GetObject().InParents<ToggleGroup>();
    if (group) group->Join(*this);
    SetOn(on);
}
void Toggle::SetOn(bool to) {
    on = to;
    if (onObject) onObject->SetActive(to);
    if (offObject) offObject->SetActive(!to);
    if (IsOn == to) return;
    IsOn = to;
    if (group) group->Changed(*this);
}
void Toggle::OnTap() {
    if (!group || !on || group->canBeNone) SetOn(!on);
}

void ToggleGroup::OnWake() { // the hidden ones count too, or the places would change when they wake
    for (Ref<Toggle> toggle : GetObject().AllInChildren<Toggle>(true))
        if (!toggle->group || toggle->group == Ref(this)) Join(*toggle);
}
void ToggleGroup::Join(Toggle& toggle) {
    std::erase_if(toggles, [](const Ref<Toggle>& old) { return !old; });
    if (std::find(toggles.begin(), toggles.end(), Ref(&toggle)) == toggles.end()) toggles.push_back(&toggle);
    toggle.group = this;
}
void ToggleGroup::Select(int index) {
    for (int i = 0; i < int(toggles.size()); ++i)
        if (toggles[i] && i == index) return toggles[i]->SetOn(true);
    for (Ref<Toggle> toggle : std::vector(toggles))
        if (toggle) toggle->SetOn(false);
}
void ToggleGroup::Changed(Toggle& changed) {
    int selected = -1;
    for (int i = 0; i < int(toggles.size()); ++i) {
        Toggle* toggle = toggles[i].Get();
        if (toggle != &changed && changed.on && toggle) toggle->SetOn(false);
        if (toggle && toggle->on) selected = i;
    }
    Selected = selected;
}

} // namespace engine
