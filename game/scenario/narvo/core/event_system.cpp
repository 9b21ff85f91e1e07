/*
 * Tracks the current event system in one shared reference, which OnEnable overwrites and OnDisable
 * clears, and reads the submit and cancel keys for whoever asks that system.
 */
#include "game/scenario/narvo/core/event_system.h"
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "engine/input/keyboard.h"
#include "engine/scene/template.h"
#include "game/common/singleton.h"

namespace game::Narvo {

DESCRIBE(EventSystem, Component, FIELD(cancelButton));

namespace {
struct EnabledSystem : Singleton<EnabledSystem, Forgets::Nothing> {
    Ref<EventSystem> current;
};
} // namespace

Ref<EventSystem> EventSystem::Current() { return EnabledSystem::Instance().current; }

void EventSystem::CheckEventSystem() {
    // The scenes are searched only when no system is current.
    if (!Current() && !engine::Stage::Find<EventSystem>(true)) Template::Load("Prefabs/EventSystem")->Copy({}, "EventSystem");
}

bool EventSystem::IsSubmitPressed() const { return Input::IsPressed(Key::Enter); }

bool EventSystem::IsCancelHeld() const { return Keyboard::IsHeld(cancelButton); }

void EventSystem::OnEnable() { EnabledSystem::Instance().current = this; }

void EventSystem::OnDisable() {
    // If A is enabled and then B, disabling A must leave B current, so only the holder of the
    // reference clears it.
    if (Current().Get() == this) EnabledSystem::Instance().current = nullptr;
}

} // namespace game::Narvo
