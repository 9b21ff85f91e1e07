/*
 * Takes a component through its states: it wakes once, then goes in and out of running. Wake does
 * nothing until the object is active, and leaves a component's first start to the world's starting
 * list. Each flag changes before its callback runs, so a callback that comes back here sees the
 * new state, and one that throws doesn't undo it.
 */
#include "engine/core/component.h"
#include "engine/core/world.h"
#include <algorithm>

namespace engine {

// An exception ends only the callback that threw it.
void Component::Call(void (Component::*callback)()) {
    try {
        (this->*callback)();
    } catch (...) {
        LogFailure(this);
    }
}

void Component::OnFrame() { wantsFrame = false; }

void Component::OnFixed() { wantsFixed = false; }

void Component::OnLate() { wantsLate = false; }

Ref<Object> Component::ObjectRef() const { return object; }

void Component::SetActive(bool active) const { object->SetActive(active); }

void Component::SetEnabled(bool on) {
    if (enabled == on) return;
    enabled = on;
    object->Touch(Object::Appearance);
    if (on) Wake();
    else if (running) {
        running = false;
        Call(&Component::OnDisable);
    }
}

void Component::Wake() {
    if (!object->active) return;
    if (!awake) {
        awake = true;
        Call(&Component::OnWake);
    }
    // OnWake may also have switched the component off and on again, and then the nested Wake has
    // already called OnEnable.
    if (running || !enabled || !object->active) return; // OnWake may have hidden the object.
    running = true;
    Call(&Component::OnEnable);
    if (!started) world->starting.push_back(this);
    else world->StepFromNowOn(*this);
}

// Called when the component or its object is switched off.
void Component::Disable() {
    StopRoutines();
    if (!running) return;
    running = false;
    Call(&Component::OnDisable);
}

// OnDisable comes before OnDestroy, and a component that never woke gets neither.
void Component::Detach() {
    Disable();
    if (awake) Call(&Component::OnDestroy);
    object->Touch(Object::Appearance);
    std::erase(object->components, this);
    object->removed.emplace_back(this);
}

Component* Component::Find(const char* path, const TypeInfo& type) const {
    Ref<Object> found = object->Find(path);
    return found ? found->Get(type) : nullptr;
}

} // namespace engine
