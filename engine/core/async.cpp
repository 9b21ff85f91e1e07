#include "engine/core/host.h"
#include "engine/core/together.h"
#include "engine/core/world.h"
#include <utility>

namespace engine {

// Appending the frame keeps a waiting coroutine before the one that it awaits.
void Frame::Attach(const Host& h) {
    h.frames.Add(*this);
    host = &h;
}

Frame::Frame() {
    if (world) ++world->alive.coroutines;
}

Frame::~Frame() {
    if (world) --world->alive.coroutines;
    if (result) result->frame = nullptr;
}

void Frame::End() {
    stopping = true;
    if (running) return; // Suspend does it
    auto wake = waiter;
    if (result) result->failure = std::make_exception_ptr(Cancelled());
    self.destroy(); // "this" is gone from here on
    if (wake) wake.resume();
}

bool Frame::Suspend() {
    running = false;
    if (stopping) End();
    return true;
}

AsyncBase::AsyncBase(AsyncBase&& o) noexcept : frame(o.frame), failure(std::move(o.failure)) {
    o.frame = nullptr;
    if (frame) frame->result = this;
}

AsyncBase& AsyncBase::operator=(AsyncBase&& o) noexcept {
    Frame* next = o.frame;
    std::exception_ptr thrown = std::move(o.failure);
    o.frame = nullptr;
    if (next) next->result = nullptr;
    Drop(); // The old coroutine's guards let go before the new one takes its place.
    failure = std::move(thrown);
    frame = next;
    if (frame) frame->result = this;
    return *this;
}

AsyncBase::~AsyncBase() { Drop(); }

void AsyncBase::Drop() {
    Frame* f = frame;
    frame = nullptr;
    if (!f) return;
    f->result = nullptr;
    f->waiter = nullptr;
    if (f->running) f->stopping = !f->outlives; // A running coroutine ends at its next wait, or goes on alone.
    else if (!f->outlives || f->self.done() || world->ending) f->self.destroy();
    else if (!f->host) f->Attach(Stage::Get<Host>());
}

void AsyncBase::Begin() {
    if (!Ended() && !frame->begun) {
        frame->begun = true;
        frame->self.resume();
    }
}

void AsyncBase::Stop() {
    if (!Ended()) frame->End();
}

bool AsyncBase::await_suspend(std::coroutine_handle<> me) {
    Begin(); // The first step runs inside the awaiting call.
    if (Ended()) return false;
    frame->waiter = me;
    return true;
}

void detail::Promise::unhandled_exception() noexcept {
    if (result) result->failure = std::current_exception();
    else LogFailure(host);
}

static Async<int> RunTogether(std::vector<Async<>> all, bool waitsForAll) {
    struct NextToEnd {
        std::vector<Async<>>& all;

        bool await_ready() { return false; }

        void await_suspend(std::coroutine_handle<> me) {
            for (Async<>& one : all) one.await_suspend(me);
        }

        void await_resume() {}
    };

    for (Async<>& one : all) one.Begin();
    for (;;) {
        int first = -1, running = 0;
        for (int i = int(all.size()); i--;)
            if (all[i].Ended()) { // Awaiting the result throws its failure.
                all[i].await_resume();
                first = i;
            } else ++running;
        if (running == 0 || (first >= 0 && !waitsForAll)) co_return first;
        co_await NextToEnd{all};
    }
}

Async<> AllOf(std::vector<Async<>> all) { co_await RunTogether(std::move(all), true); }

Async<int> FirstOf(std::vector<Async<>> all) { return RunTogether(std::move(all), false); }

// What runs for nobody: a routine, a handler. Its failure is logged, never fatal.
namespace {
struct Root {
    struct promise_type : detail::Promise {
        promise_type(const Host& host, Async<>&, bool routine) {
            Attach(host);
            isRoutine = routine;
            begun = true;
        }

        Root get_return_object() {
            self = std::coroutine_handle<promise_type>::from_promise(*this);
            return {self};
        }

        void return_void() {}
    };

    std::coroutine_handle<> self;
};
} // namespace

static Root Alone(const Host&, Async<> work, bool) { co_await work; }

void Host::Start(Async<> work) const { Begin(std::move(work), true); }

void Host::Run(Async<> work) const { Begin(std::move(work), false); }

void Host::Begin(Async<> work, bool isRoutine) const {
    if (!work.Ended()) return Alone(*this, std::move(work), isRoutine).self.resume();
    try {
        work.await_resume();
    } catch (...) {
        LogFailure(this);
    }
}

void Host::StopRoutines() const {
    for (Frame* f = frames.First(); f;)
        if (f->isRoutine && !f->stopping) { // Ending one may have ended others.
            f->End();
            f = frames.First();
        } else f = frames.After(*f);
}

void Host::EndAll() const {
    for (Frame* f = frames.First(); f;)
        if (!f->stopping) {
            f->End();
            f = frames.First();
        } else f = frames.After(*f);
    while (Frame* f = frames.First()) { // These are still on the stack, and end at their next wait.
        f->host = nullptr;
        f->Leave();
    }
}

Host::~Host() { EndAll(); }

static Async<> Watched(Async<> work, Ref<const Host> host) {
    try {
        co_await work;
    } catch (...) {
        LogFailure(host.Get());
    }
}

void Routine::operator=(Async<> next) {
    Stop(); // The old coroutine's guards let go before the new one begins.
    if (next.Ended()) return;
    next.frame->isRoutine = true;
    Ref<const Host> host = next.frame->host;
    work = Watched(std::move(next), host);
    work.Begin();
}

void Routine::Stop() { work = Async<>(); }

bool Routine::IsRunning() const { return !work.Ended(); }

} // namespace engine
