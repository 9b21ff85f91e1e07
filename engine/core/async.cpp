#include "engine/core/host.h"
#include "engine/core/together.h"
#include "engine/core/world.h"
#include <algorithm>
#include <utility>

namespace engine {

// Appending the frame keeps a waiting coroutine before the one that it awaits.
void Frame::Attach(const Host& newHost) {
    newHost.frames.Add(*this);
    host = &newHost;
}

Frame::Frame() {
    if (world) ++world->alive.coroutines;
}

// Returns null unless End is destroying the coroutine.
static World::Cancellation* FindCancellation(const Frame& frame) {
    if (!world) return nullptr;
    auto found = std::ranges::find(world->cancellations, &frame, &World::Cancellation::frame);
    return found == world->cancellations.end() ? nullptr : &*found;
}

Frame::~Frame() {
    if (world) --world->alive.coroutines;
    if (!result) return;
    result->frame = nullptr;
    if (World::Cancellation* cancellation = FindCancellation(*this)) cancellation->result = result;
}

void Frame::End() {
    stopping = true;
    if (running || FindCancellation(*this)) return; // Suspend ends a running one at its next await.
    if (result) result->failure = std::make_exception_ptr(Cancelled());
    world->cancellations.push_back({this, nullptr});
    coroutine.destroy(); // This also destroys `this`. Its guards may end other coroutines, even the waiter.
    AsyncBase* cancelled = world->cancellations.back().result;
    world->cancellations.pop_back();
    if (cancelled) cancelled->WakeWaiter();
}

bool Frame::Suspend() {
    running = false;
    if (stopping) End();
    return true;
}

AsyncBase::AsyncBase(AsyncBase&& other) noexcept : frame(other.frame), failure(std::move(other.failure)) {
    other.frame = nullptr;
    if (frame) frame->result = this;
}

AsyncBase& AsyncBase::operator=(AsyncBase&& other) noexcept {
    Frame* newFrame = other.frame;
    std::exception_ptr newFailure = std::move(other.failure);
    other.frame = nullptr;
    if (newFrame) newFrame->result = nullptr;
    Drop(); // The old coroutine's guards are destroyed before the new one takes its place.
    failure = std::move(newFailure);
    frame = newFrame;
    if (frame) frame->result = this;
    return *this;
}

AsyncBase::~AsyncBase() { Drop(); }

void AsyncBase::WakeWaiter() {
    Waiter* waiter = waiters.First();
    if (!waiter) return;
    waiter->Leave();
    waiter->coroutine.resume(); // This may destroy `this`.
}

void AsyncBase::ForgetWaiter() {
    if (Waiter* waiter = waiters.First()) waiter->Leave();
    if (!world) return;
    for (World::Cancellation& cancellation : world->cancellations)
        if (cancellation.result == this) cancellation.result = nullptr;
}

void AsyncBase::Drop() {
    ForgetWaiter();
    Frame* dropped = std::exchange(frame, nullptr);
    if (!dropped) return;
    dropped->result = nullptr;
    if (FindCancellation(*dropped)) return;
    if (dropped->running) {
        dropped->stopping = !dropped->outlives; // A running coroutine ends at its next await, or goes on alone.
    } else if (!dropped->outlives || dropped->coroutine.done() || world->ending) {
        dropped->stopping = true; // Its guards may stop the host's coroutines, but must not end this one again.
        dropped->coroutine.destroy();
        if (frame) Drop(); // A guard has put another coroutine in its place.
    } else if (!dropped->host) {
        dropped->Attach(Stage::Get<Host>());
    }
}

void AsyncBase::Begin() {
    if (Ended() || frame->begun) return;
    frame->begun = true;
    frame->coroutine.resume();
}

void AsyncBase::Stop() {
    if (!Ended()) frame->End();
}

bool AsyncBase::Await(Waiter& newWaiter) {
    Begin(); // The first step runs inside the awaiting call.
    if (Ended()) return false;
    ForgetWaiter(); // The first step may have replaced the coroutine, and awaited the new one.
    waiters.Add(newWaiter);
    return true;
}

void detail::Promise::unhandled_exception() noexcept {
    if (result) result->failure = std::current_exception();
    else LogFailure(host);
}

namespace {

// Waits until one of the running tasks ends.
struct NextToEnd {
    std::vector<Async<>>& tasks;
    std::vector<Waiter> waiters = std::vector<Waiter>(tasks.size());

    bool await_ready() { return false; }

    void await_suspend(std::coroutine_handle<> awaiting) {
        for (size_t i = 0; i < tasks.size(); ++i) {
            waiters[i].coroutine = awaiting;
            tasks[i].Await(waiters[i]);
        }
    }

    void await_resume() {}
};

} // namespace

// Returns the index of the first task in the list that has ended, or -1 if the list is empty.
static Async<int> RunTogether(std::vector<Async<>> given, bool waitsForAll) {
    // A parameter lives until the result is dropped. A local variable ends with the body, and cancels the others in time.
    std::vector<Async<>> tasks = std::move(given);
    for (Async<>& task : tasks) task.Begin();
    for (;;) {
        int firstEnded = -1, running = 0;
        for (int i = int(tasks.size()) - 1; i >= 0; --i) {
            if (!tasks[i].Ended()) {
                ++running;
                continue;
            }
            tasks[i].await_resume(); // This throws if the task has failed.
            firstEnded = i;
        }
        if (running == 0 || (firstEnded >= 0 && !waitsForAll)) co_return firstEnded;
        co_await NextToEnd{tasks};
    }
}

Async<> AllOf(std::vector<Async<>> tasks) { co_await RunTogether(std::move(tasks), true); }

Async<int> FirstOf(std::vector<Async<>> tasks) { return RunTogether(std::move(tasks), false); }

namespace {

// A coroutine that nobody awaits, such as a routine or a handler. Its failure is logged.
struct DetachedCoroutine {
    struct promise_type : detail::Promise {
        promise_type(const Host& owner, Async<>&, bool routine) {
            Attach(owner);
            isRoutine = routine;
            begun = true;
        }

        DetachedCoroutine get_return_object() {
            coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
            return {coroutine};
        }

        void return_void() {}
    };

    std::coroutine_handle<> handle;
};

} // namespace

// The promise reads the host and whether it is a routine.
static DetachedCoroutine RunDetached(const Host&, Async<> work, bool) { co_await work; }

void Host::RunWhileShown(Async<> work) const { Begin(std::move(work), true); }

void Host::RunWhileAlive(Async<> work) const { Begin(std::move(work), false); }

void Host::Begin(Async<> work, bool isRoutine) const {
    if (!work.Ended()) {
        RunDetached(*this, std::move(work), isRoutine).handle.resume();
        return;
    }
    try {
        work.await_resume();
    } catch (...) {
        LogFailure(this);
    }
}

// Ending one coroutine may end others, so the search starts again after each.
static void EndCoroutines(const IntrusiveList<Frame>& frames, bool onlyRoutines) {
    Frame* frame = frames.First();
    while (frame) {
        bool isMeant = !frame->stopping && (frame->isRoutine || !onlyRoutines);
        if (isMeant) frame->End();
        frame = isMeant ? frames.First() : frames.After(*frame);
    }
}

void Host::StopRoutines() const { EndCoroutines(frames, true); }

void Host::EndAll() const {
    EndCoroutines(frames, false);
    // The remaining coroutines are still on the stack, and end at their next await.
    while (Frame* running = frames.First()) {
        running->host = nullptr;
        running->Leave();
    }
}

Host::~Host() { EndAll(); }

static Async<> LogFailuresOf(Async<> work, Ref<const Host> host) {
    try {
        co_await work;
    } catch (...) {
        LogFailure(host.Get());
    }
}

void Routine::operator=(Async<> next) {
    Stop(); // The old coroutine's guards are destroyed before the new one begins.
    if (next.Ended()) return;
    next.frame->isRoutine = true;
    Ref<const Host> host = next.frame->host;
    work = LogFailuresOf(std::move(next), host);
    work.Begin();
}

void Routine::Stop() { work = Async<>(); }

bool Routine::IsRunning() const { return !work.Ended(); }

} // namespace engine
