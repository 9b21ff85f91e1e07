/*
 * Passes a signal's values to bound handlers and to coroutines that wait for it. The listeners are
 * allocated with the first handler or wait, so an unused signal holds just a null pointer.
 * Handlers run first, then the waits resume. Waits left when a signal is destroyed go to the
 * world, which cancels them by waking them without a value.
 */
#include "engine/core/value.h"
#include "engine/core/world.h"
#include <algorithm>
#include <cstring>

namespace engine {

struct Signal::Listeners {
    std::vector<Handler> handlers;
    IntrusiveList<Wait> waits;
};

// A lambda's type, and so its `call`, is unique. Methods of one signature share a type and differ in their pointers.
bool Handler::operator==(const Handler& other) const {
    constexpr size_t MethodPointerSize = 16;
    if (owner != other.owner || call != other.call) return false;
    return !isMethod || std::memcmp(function, other.function, MethodPointerSize) == 0;
}

void Handler::Run(const void* value) const {
    // A weak handle, because the handler may destroy its own host before it throws.
    Ref<Host> host = owner;
    if (!host) return;
    try {
        host->RunWhileAlive((*this)(value));
    } catch (...) {
        LogFailure(host.Get());
    }
}

Signal::~Signal() {
    if (!listeners) return;
    while (Wait* wait = listeners->waits.First()) world->orphans.Add(*wait);
    if (world) world->alive.handlers -= int(listeners->handlers.size());
    delete listeners;
}

bool Signal::IsWatched() const {
    if (!listeners) return false;
    if (listeners->waits.First()) return true;
    // Handlers that have lapsed stay listed until the next Attach, so a list with entries does not
    // prove that anyone listens.
    return std::ranges::any_of(listeners->handlers, [](const Handler& handler) { return bool(handler); });
}

void Signal::Attach(Handler handler, const void* presentValue) const {
    if (!listeners) listeners = new Listeners;
    auto& handlers = listeners->handlers;
    auto removed = std::erase_if(handlers, [](const Handler& old) { return !old; });
    world->alive.handlers -= int(removed);
    // Binding the same handler again replaces the old one. For a lambda, that brings in the new
    // captures.
    auto same = std::ranges::find(handlers, handler);
    if (same != handlers.end()) {
        *same = handler;
    } else {
        handlers.push_back(handler);
        ++world->alive.handlers;
    }
    if (presentValue) handler.Run(presentValue);
}

void Signal::Unbind(const Host* owner) const {
    if (!listeners) return;
    auto removed = std::erase_if(listeners->handlers, [owner](const Handler& handler) { return handler.Owner() == Handle(owner); });
    world->alive.handlers -= int(removed);
}

void Signal::Notify(const void* value) const {
    if (!listeners) return;
    // Handlers run from a copy, since they may bind, unbind or destroy the signal. One that is
    // unbound during this round is still called if its owner lives.
    auto handlers = listeners->handlers;
    IntrusiveList<Wait> waits; // Waits that begin from now on are for the next time.
    waits.Take(listeners->waits);
    for (const Handler& handler : handlers) handler.Run(value);
    while (Wait* wait = waits.First()) wait->Wake(value);
}

void Signal::Wait::await_suspend(std::coroutine_handle<> awaiting) {
    waiter = awaiting;
    if (!signal->listeners) signal->listeners = new Listeners;
    signal->listeners->waits.Add(*this);
}

void Signal::Wait::Wake(const void* newValue) {
    Leave();
    // Only the pointer is kept, so the value must outlive the resumption.
    value = newValue;
    waiter.resume();
}

const void* Signal::Wait::ValueOrCancel() const {
    // Null comes from waking an orphan, whose signal no longer exists.
    if (!value) throw Cancelled();
    return value;
}

} // namespace engine
