// Async<T> is one result that comes later. A function that returns it may
// co_await; one that need not wait returns the value as ever. Nothing runs
// before it is awaited, and then at once, inside that call. A coroutine that is
// a member of a component or a manager ends with it: its guards let go, and
// whoever waits for it gets Cancelled, which ends that chain in silence.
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

// This is a member of at most one IntrusiveList, and leaves it when it is destroyed.
template <class T> class ListNode {
  public:
    ListNode() = default;

    ListNode(const ListNode&) {}

    ~ListNode() { Leave(); }

    bool IsLinked() const { return next != this; }

    void Leave() {
        before->next = next;
        next->before = before;
        before = next = this;
    }

  private:
    template <class> friend class IntrusiveList;
    ListNode *before = this, *next = this;
};

// Keeps its nodes in the order in which they were added.
template <class T> class IntrusiveList {
  public:
    T* First() const { return After(ends); }

    T* After(const ListNode<T>& one) const { return one.next == &ends ? nullptr : static_cast<T*>(one.next); }

    // Appends the node, taking it out of any list that it was in.
    void Add(ListNode<T>& one) {
        one.Leave();
        one.before = ends.before;
        one.next = &ends;
        ends.before = ends.before->next = &one;
    }

    // Moves all nodes of the other list into this one, which must be empty.
    void Take(IntrusiveList& from) {
        from.Add(ends);
        from.ends.Leave();
    }

  private:
    ListNode<T> ends;
};

// This is the engine's view of a coroutine.
class Frame : public ListNode<Frame> {
  public:
    Frame();
    Frame(const Frame&) = delete;
    ~Frame();
    void Attach(const Host& host);
    // Destroys the coroutine and wakes its waiter. A running coroutine first goes on to its next await.
    void End();
    // This is called when the coroutine has reached an await.
    bool Suspend();

    std::coroutine_handle<> self, waiter;
    const Host* host = nullptr;
    // This is null if the coroutine is detached.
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

    bool Ended() const { return !frame || frame->self.done(); }

    bool await_ready() const { return Ended(); }

    bool await_suspend(std::coroutine_handle<> me);

  protected:
    friend class Frame;
    friend class Routine;
    friend struct detail::Promise;

    explicit AsyncBase(Frame& f) : frame(&f) { f.result = this; }

    void Check() {
        if (failure) std::rethrow_exception(failure);
    }

    void Drop();
    Frame* frame = nullptr;
    std::exception_ptr failure;
};

// `co_await End();` ends the coroutine without a result, and cancels whoever awaits it.
struct End {};

// After `co_await Outlive();` the coroutine goes on even if whoever awaits it is cancelled.
struct Outlive {};

namespace detail {

// This is storage for one optional value.
template <class T> struct Box {
    Box() {}

    Box(T&& v) { Put(static_cast<T&&>(v)); }

    Box(Box&& o) {
        if (o.full) Put(static_cast<T&&>(o.value));
    }

    Box& operator=(Box&& o) {
        this->~Box();
        return *::new (static_cast<void*>(this)) Box(static_cast<Box&&>(o));
    }

    ~Box() {
        if (full) value.~T();
    }

    void Put(T&& v) {
        ::new (static_cast<void*>(&value)) T(static_cast<T&&>(v));
        full = true;
    }

    union {
        T value;
    };

    bool full = false;
};

// What a coroutine may take: values, and one host by reference.
// Holds for complete types. A lambda is incomplete inside its own body.
template <class T>
concept Whole = requires { sizeof(T); };
template <class T>
concept Hosting = Whole<T> && __is_base_of(Host, T);
template <class T>
concept View = requires(T t) { t.remove_prefix(1); };
template <class T>
concept Record = __is_aggregate(T) && !__is_trivially_destructible(T);
template <class A> constexpr int hosts = 0;
template <Hosting A> constexpr int hosts<A&> = 1;
template <class A> constexpr bool kept = !View<A> && !Record<A>;
template <class A> constexpr bool kept<A*> = false;
template <class A> constexpr bool kept<A&&> = false;
template <class A> constexpr bool kept<A&> = Hosting<A>;

struct First {
    Frame& frame;

    bool await_ready() noexcept { return false; }

    void await_suspend(std::coroutine_handle<>) noexcept {}

    void await_resume() noexcept { frame.running = true; }
};

// This is the final awaiter: the result is handed over only once the body has ended.
struct Last {
    bool await_ready() noexcept { return false; }

    template <class P> void await_suspend(std::coroutine_handle<P> h) noexcept {
        h.promise().running = false;
        h.promise().Leave();
        if (!h.promise().result) h.destroy();
        else if (auto waiter = h.promise().waiter) waiter.resume();
    }

    void await_resume() noexcept {}
};

// Wraps every awaiter, so that the coroutine knows whether it is running.
template <class W> struct Awaiting {
    W what;
    Frame& frame;

    bool await_ready() { return !frame.stopping && what.await_ready(); }

    bool await_suspend(std::coroutine_handle<> h) {
        if (frame.stopping) return frame.Suspend();
        if constexpr (requires { bool(what.await_suspend(h)); }) {
            if (!what.await_suspend(h) && !frame.stopping) return false;
        } else what.await_suspend(h);
        return frame.Suspend();
    }

    decltype(auto) await_resume() {
        frame.running = true;
        return what.await_resume();
    }
};

// This is an awaiter that never suspends.
struct Nothing {
    bool await_ready() { return true; }

    void await_suspend(std::coroutine_handle<>) {}

    void await_resume() {}
};

struct Promise : Frame {
    Promise() = default;

    template <class... A> explicit Promise(A&... a) { (AttachIfHost(a), ...); }

    template <class A> void AttachIfHost(A&) {}

    template <Hosting A> void AttachIfHost(A& a) { Attach(a); }

    First initial_suspend() noexcept { return {*this}; }

    Last final_suspend() noexcept { return {}; }

    void unhandled_exception() noexcept;

    template <class W> auto await_transform(W&& what) {
        if constexpr (requires { what.operator co_await(); })
            return Awaiting<decltype(what.operator co_await())>{what.operator co_await(), *this};
        else return Awaiting<W&>{what, *this};
    }

    Awaiting<Nothing> await_transform(engine::End) {
        stopping = true;
        return {{}, *this};
    }

    Awaiting<Nothing> await_transform(Outlive) {
        outlives = true;
        return {{}, *this};
    }
};

} // namespace detail

template <class T = void> class [[nodiscard]] Async : public AsyncBase {
  public:
    Async(T value) : box(static_cast<T&&>(value)) {}

    T await_resume() {
        Check();
        return static_cast<T&&>(box.value);
    }

    struct promise_type : detail::Promise {
        using Promise::Promise;

        Async get_return_object() {
            self = std::coroutine_handle<promise_type>::from_promise(*this);
            return Async(static_cast<Frame&>(*this));
        }

        void return_value(T value) {
            if (result) static_cast<Async*>(result)->box.Put(static_cast<T&&>(value));
        }
    };

  private:
    explicit Async(Frame& f) : AsyncBase(f) {}

    detail::Box<T> box;
};

template <> class [[nodiscard]] Async<void> : public AsyncBase {
  public:
    // Lets a function that need not wait say `return {};`.
    Async() = default;

    void await_resume() { Check(); }

    struct promise_type : detail::Promise {
        using Promise::Promise;

        Async get_return_object() {
            self = std::coroutine_handle<promise_type>::from_promise(*this);
            return Async(static_cast<Frame&>(*this));
        }

        void return_void() {}
    };

  private:
    explicit Async(Frame& f) : AsyncBase(f) {}
};

} // namespace engine

template <class T, class... A> struct std::coroutine_traits<engine::Async<T>, A...> {
    static_assert((engine::detail::kept<A> && ...) && (engine::detail::hosts<A> + ... + 0) <= 1,
                  "a coroutine takes plain values: no reference, pointer, view or record; and a lambda cannot be one");
    using promise_type = typename engine::Async<T>::promise_type;
};
