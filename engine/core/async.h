// Async<T> is one result that comes later. A function that returns it may
// co_await; one that has the value already returns it. A coroutine starts when
// it is awaited, and runs up to its first wait inside that call. A coroutine that
// is a member of a component or a manager ends with it: its guards are destroyed,
// and whoever awaits it gets Cancelled, which unwinds that chain without a log entry.
#pragma once
#include <coroutine>
#include <exception>

namespace engine {

class Host;
class AsyncBase;

namespace detail {
struct Promise;
}

// This is thrown by an await whose other side has ended. Only the engine can throw it.
class Cancelled {
    Cancelled() = default;
    friend class Frame;
    friend class Signal;
};

// Base class of what can be in one IntrusiveList at a time. It leaves the list when it is destroyed.
template <class T> class ListNode {
  public:
    ListNode() = default;

    ListNode(const ListNode&) {}

    ~ListNode() { Leave(); }

    bool IsLinked() const { return next != this; }

    void Leave() {
        previous->next = next;
        next->previous = previous;
        previous = this;
        next = this;
    }

  private:
    template <class> friend class IntrusiveList;
    ListNode *previous = this, *next = this;
};

// Keeps its nodes in the order in which they were added.
template <class T> class IntrusiveList {
  public:
    // Returns the first node, or null if the list is empty.
    T* First() const { return After(sentinel); }

    // Returns the node that follows this one, or null.
    T* After(const ListNode<T>& node) const { return node.next == &sentinel ? nullptr : static_cast<T*>(node.next); }

    // Appends the node, taking it out of any list that it was in.
    void Add(ListNode<T>& node) {
        node.Leave();
        node.previous = sentinel.previous;
        node.next = &sentinel;
        sentinel.previous->next = &node;
        sentinel.previous = &node;
    }

    // Moves all nodes of the other list into this one, which must be empty.
    void Take(IntrusiveList& from) {
        from.Add(sentinel);
        from.sentinel.Leave();
    }

  private:
    // Closes the ring of nodes: it comes before the first and after the last.
    ListNode<T> sentinel;
};

// A coroutine that awaits the end of another one. It is woken only while both it and the awaited result exist.
struct Waiter : ListNode<Waiter> {
    std::coroutine_handle<> coroutine;
};

// The bookkeeping of one coroutine, which lies in the coroutine's own frame.
class Frame : public ListNode<Frame> {
  public:
    Frame();
    Frame(const Frame&) = delete;
    ~Frame();
    void Attach(const Host& host);
    // Destroys the coroutine and wakes its waiter. A running coroutine first goes on to its next await.
    void End();
    // Called when the coroutine has reached an await.
    bool Suspend();

    std::coroutine_handle<> coroutine;
    const Host* host = nullptr;
    // Receives the result. It is null if the coroutine is detached.
    AsyncBase* result = nullptr;
    bool begun = false, running = false, stopping = false, isRoutine = false, outlives = false;
};

class AsyncBase {
  public:
    AsyncBase() = default;
    AsyncBase(AsyncBase&& other) noexcept;
    // Cancels the coroutine that this held before.
    AsyncBase& operator=(AsyncBase&& other) noexcept;
    ~AsyncBase();
    // Runs the coroutine up to its first await. It may still be awaited later.
    void Begin();
    // Cancels the coroutine. Whoever awaits it gets Cancelled.
    void Stop();

    bool Ended() const { return !frame || frame->coroutine.done(); }

    bool await_ready() const { return Ended(); }

    // Begins the coroutine. Returns false if it has ended; otherwise its end will wake the waiter, of which there can be one.
    bool Await(Waiter& newWaiter);
    void WakeWaiter();

  protected:
    friend class Frame;
    friend class Routine;
    friend struct detail::Promise;

    explicit AsyncBase(Frame& newFrame) : frame(&newFrame) { newFrame.result = this; }

    void RethrowFailure() {
        if (failure) std::rethrow_exception(failure);
    }

    // Lets go of the coroutine, which ends unless it outlives its waiter.
    void Drop();
    Frame* frame = nullptr;
    std::exception_ptr failure;

  private:
    void ForgetWaiter();
    IntrusiveList<Waiter> waiters;
};

// `co_await End();` ends the coroutine without a result, and cancels whoever awaits it.
struct End {};

// After `co_await Outlive();` the coroutine goes on even if whoever awaits it is cancelled.
struct Outlive {};

namespace detail {

// Holds one value or none.
template <class T> struct OptionalValue {
    OptionalValue() {}

    OptionalValue(T&& initial) { Put(static_cast<T&&>(initial)); }

    OptionalValue(OptionalValue&& other) {
        if (other.hasValue) Put(static_cast<T&&>(other.value));
    }

    OptionalValue& operator=(OptionalValue&& other) {
        this->~OptionalValue();
        return *::new (static_cast<void*>(this)) OptionalValue(static_cast<OptionalValue&&>(other));
    }

    ~OptionalValue() {
        if (hasValue) value.~T();
    }

    void Put(T&& newValue) {
        ::new (static_cast<void*>(&value)) T(static_cast<T&&>(newValue));
        hasValue = true;
    }

    union {
        T value;
    };

    bool hasValue = false;
};

// A lambda's own type is incomplete inside its body.
template <class T>
concept Complete = requires { sizeof(T); };
template <class T>
concept HostType = Complete<T> && __is_base_of(Host, T);
template <class T>
concept View = requires(T t) { t.remove_prefix(1); };
template <class T>
concept Record = __is_aggregate(T) && !__is_trivially_destructible(T);

// A coroutine's parameters are plain values, and at most one host by reference. What any other reference, pointer or view
// points to could be destroyed before the coroutine ends.
template <class A> constexpr int HostCount = 0;
template <HostType A> constexpr int HostCount<A&> = 1;
template <class A> constexpr bool IsSafeParameter = !View<A> && !Record<A>;
template <class A> constexpr bool IsSafeParameter<A*> = false;
template <class A> constexpr bool IsSafeParameter<A&&> = false;
template <class A> constexpr bool IsSafeParameter<A&> = HostType<A>;

// Suspends a new coroutine until somebody begins or awaits it.
struct InitialAwaiter {
    Frame& frame;

    bool await_ready() noexcept { return false; }

    void await_suspend(std::coroutine_handle<>) noexcept {}

    void await_resume() noexcept { frame.running = true; }
};

// Hands over the result once the body has ended, and wakes the waiter.
struct FinalAwaiter {
    bool await_ready() noexcept { return false; }

    template <class P> void await_suspend(std::coroutine_handle<P> coroutine) noexcept {
        P& promise = coroutine.promise();
        promise.running = false;
        promise.Leave();
        if (!promise.result) coroutine.destroy();
        else promise.result->WakeWaiter();
    }

    void await_resume() noexcept {}
};

// Wraps every awaiter, so that the coroutine knows whether it is running.
template <class W> struct TrackedAwaiter {
    W awaiter;
    Frame& frame;
    Waiter waiter = {};

    bool await_ready() { return !frame.stopping && awaiter.await_ready(); }

    bool await_suspend(std::coroutine_handle<> coroutine) {
        if (frame.stopping) return frame.Suspend();
        if constexpr (requires { awaiter.Await(waiter); }) {
            waiter.coroutine = coroutine;
            if (!awaiter.Await(waiter) && !frame.stopping) return false;
        } else if constexpr (requires { bool(awaiter.await_suspend(coroutine)); }) {
            bool isWaiting = awaiter.await_suspend(coroutine);
            if (!isWaiting && !frame.stopping) return false;
        } else {
            awaiter.await_suspend(coroutine);
        }
        return frame.Suspend();
    }

    decltype(auto) await_resume() {
        frame.running = true;
        return awaiter.await_resume();
    }
};

// Never suspends.
struct ReadyAwaiter {
    bool await_ready() { return true; }

    void await_suspend(std::coroutine_handle<>) {}

    void await_resume() {}
};

struct Promise : Frame {
    Promise() = default;

    // Receives the coroutine's parameters, and attaches the coroutine to the host among them.
    template <class... A> explicit Promise(A&... parameters) { (AttachIfHost(parameters), ...); }

    template <class A> void AttachIfHost(A&) {}

    template <HostType A> void AttachIfHost(A& newHost) { Attach(newHost); }

    InitialAwaiter initial_suspend() noexcept { return {*this}; }

    FinalAwaiter final_suspend() noexcept { return {}; }

    void unhandled_exception() noexcept;

    template <class W> auto await_transform(W&& awaited) {
        if constexpr (requires { awaited.operator co_await(); })
            return TrackedAwaiter<decltype(awaited.operator co_await())>{awaited.operator co_await(), *this};
        else return TrackedAwaiter<W&>{awaited, *this};
    }

    TrackedAwaiter<ReadyAwaiter> await_transform(engine::End) {
        stopping = true;
        return {{}, *this};
    }

    TrackedAwaiter<ReadyAwaiter> await_transform(Outlive) {
        outlives = true;
        return {{}, *this};
    }
};

} // namespace detail

template <class T = void> class [[nodiscard]] Async : public AsyncBase {
  public:
    Async(T value) : returned(static_cast<T&&>(value)) {}

    T await_resume() {
        RethrowFailure();
        return static_cast<T&&>(returned.value);
    }

    struct promise_type : detail::Promise {
        using Promise::Promise;

        Async get_return_object() {
            coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
            return Async(static_cast<Frame&>(*this));
        }

        void return_value(T value) {
            if (result) static_cast<Async*>(result)->returned.Put(static_cast<T&&>(value));
        }
    };

  private:
    explicit Async(Frame& newFrame) : AsyncBase(newFrame) {}

    detail::OptionalValue<T> returned;
};

template <> class [[nodiscard]] Async<void> : public AsyncBase {
  public:
    // Lets a function that need not wait say `return {};`.
    Async() = default;

    void await_resume() { RethrowFailure(); }

    struct promise_type : detail::Promise {
        using Promise::Promise;

        Async get_return_object() {
            coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
            return Async(static_cast<Frame&>(*this));
        }

        void return_void() {}
    };

  private:
    explicit Async(Frame& newFrame) : AsyncBase(newFrame) {}
};

} // namespace engine

template <class T, class... A> struct std::coroutine_traits<engine::Async<T>, A...> {
    static_assert((engine::detail::IsSafeParameter<A> && ...) && (engine::detail::HostCount<A> + ... + 0) <= 1,
                  "a coroutine takes plain values: no reference, pointer, view or record; and a lambda cannot be one");
    using promise_type = typename engine::Async<T>::promise_type;
};
