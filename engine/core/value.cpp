#include "engine/core/value.h"
#include "engine/core/world.h"
#include <algorithm>
#include <cstring>

namespace engine {

struct Signal::Listeners {
    std::vector<Handler> handlers;
    IntrusiveList<Wait> waits;
};

bool Handler::operator==(const Handler& o) const {
    return owner == o.owner && call == o.call && (!isMethod || !std::memcmp(what, o.what, 16));
}

void Handler::Run(const void* value) const {
    Ref<Host> host = owner;
    if (!host) return;
    try {
        host->Run((*this)(value));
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
    return listeners && (listeners->waits.First() ||
                         std::any_of(listeners->handlers.begin(), listeners->handlers.end(), [](const Handler& h) { return bool(h); }));
}

void Signal::Attach(Handler handler, const void* now) const {
    if (!listeners) listeners = new Listeners;
    auto& all = listeners->handlers;
    world->alive.handlers -= int(std::erase_if(all, [](const Handler& old) { return !old; }));
    auto same = std::find(all.begin(), all.end(), handler);
    if (same != all.end()) *same = handler;
    else {
        all.push_back(handler);
        ++world->alive.handlers;
    }
    if (now) handler.Run(now);
}

void Signal::Unbind(const Host* owner) const {
    if (!listeners) return;
    world->alive.handlers -= int(std::erase_if(listeners->handlers, [owner](const Handler& h) { return h.Owner() == Handle(owner); }));
}

void Signal::Notify(const void* value) const {
    if (!listeners) return;
    auto handlers = listeners->handlers;
    IntrusiveList<Wait> due; // Waits that begin from now on are for the next time.
    due.Take(listeners->waits);
    for (const Handler& handler : handlers) handler.Run(value);
    while (Wait* wait = due.First()) wait->Wake(value);
}

void Signal::Wait::await_suspend(std::coroutine_handle<> h) {
    waiter = h;
    if (!signal->listeners) signal->listeners = new Listeners;
    signal->listeners->waits.Add(*this);
}

void Signal::Wait::Wake(const void* told) {
    Leave();
    value = told;
    waiter.resume();
}

const void* Signal::Wait::Told() const {
    if (!value) throw Cancelled();
    return value;
}

} // namespace engine
