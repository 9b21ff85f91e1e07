/*
 * Switches toggles, and lets a group switch off the others when one goes on. `on` is the state
 * asked for and `isOn` the one announced; while they differ, the toggle is still switching. SetOn
 * changes the first, has the group switch off the rest, and only then changes the second and
 * reports to the group.
 */
#include "engine/ui/toggle.h"
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include <algorithm>

namespace engine {

DESCRIBE(Toggle, Control, FIELD(on), FIELD(onObject), FIELD(offObject), FIELD(group), FIELD(sound), FIELD(tints), FIELD(normalColor),
         FIELD(pressedColor), FIELD(disabledColor));
DESCRIBE(ToggleGroup, Component, FIELD(canBeNone));

static Ref<ToggleGroup> GroupOf(const Toggle& toggle) {
    if (toggle.group || toggle.GetObject().IsRoot()) return toggle.group;
    return toggle.GetObject().Parent().Get<ToggleGroup>();
}

void Toggle::OnWake() {
    if (Ref<ToggleGroup> ownGroup = GroupOf(*this)) ownGroup->Join(*this);
    SetOn(on);
}

void Toggle::SetOn(bool to) {
    on = to;
    if (onObject) onObject->SetActive(to);
    if (offObject) offObject->SetActive(!to);
    // The pictures are set before this check, so that a waking toggle shows its initial state even
    // if `isOn` already equals it.
    if (isOn == to) return;
    if (group && to) group->SwitchOffAllBut(this);
    isOn = to;
    if (group) group->NotifySelection();
}

void Toggle::OnTap() {
    if (!sound.empty()) Input::Instance().tapSound(sound);
    bool mayBeSwitched = !group || !on || group->canBeNone;
    if (mayBeSwitched) SetOn(!on);
}

// Hidden toggles count too, or the indexes would change when they wake.
void ToggleGroup::OnWake() {
    for (Ref<Toggle> toggle : GetObject().AllInChildren<Toggle>(true))
        if (GroupOf(*toggle) == Ref(this)) Join(*toggle);
}

void ToggleGroup::Join(Toggle& toggle) {
    std::erase_if(toggles, [](const Ref<Toggle>& member) { return !member; });
    // A toggle may join twice, through its own waking and through the group's, but must have only
    // one index.
    if (std::find(toggles.begin(), toggles.end(), Ref(&toggle)) == toggles.end()) toggles.push_back(&toggle);
    toggle.group = this;
}

void ToggleGroup::Select(int index) {
    for (int i = 0; i < int(toggles.size()); ++i)
        if (toggles[i] && i == index) return toggles[i]->SetOn(true);
    // Any index without a living toggle ends here, not just -1.
    SwitchOffAllBut(nullptr);
}

void ToggleGroup::SwitchOffAllBut(const Toggle* exception) {
    // Loops over a copy, because listeners to a toggle may cause others to join and so change the
    // list.
    for (Ref<Toggle> toggle : std::vector(toggles))
        if (toggle && toggle.Get() != exception) toggle->SetOn(false);
}

// When toggle 1 replaces toggle 0, the call from 0 finds 1 on but not yet announced, and returns.
// The call from 1 then sets `selected` to 1, so listeners never see -1 in between.
void ToggleGroup::NotifySelection() {
    int switchedOn = -1;
    for (int i = 0; i < int(toggles.size()); ++i) {
        if (!toggles[i] || !toggles[i]->on) continue;
        if (!toggles[i]->isOn) return; // This toggle is still switching, and calls again afterwards.
        switchedOn = i;
    }
    selected = switchedOn;
}

} // namespace engine
