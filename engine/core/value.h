// Values, lists and events that can be watched. A binding has an owner and ends
// with it; the same owner binding the same method again replaces, never doubles.
#pragma once
#include "engine/core/host.h"
#include <new>
#include <vector>

namespace engine {

// This is a method or a small lambda, together with the component or manager that it belongs to.
class Handler {
  public:
    Handler() = default;

    template <class V, class C, class F> static Handler Of(C* owner, F f) {
        static_assert(sizeof(F) <= sizeof(Handler::what) && __is_trivially_copyable(F), "capture this and an id or two, no records");
        Handler h;
        h.owner = owner;
        h.isMethod = std::is_member_function_pointer_v<F>;
        ::new (static_cast<void*>(h.what)) F(f);
        h.call = [](Host& c, const void* f, const void* v) -> Async<> {
            return Run(static_cast<C&>(c), *static_cast<const F*>(f), *static_cast<const V*>(v));
        };
        return h;
    }

    explicit operator bool() const { return bool(owner); }

    const Ref<Host>& Owner() const { return owner; }

    // Returns whether both are the same method or lambda of the same owner.
    bool operator==(const Handler& other) const;

    Async<> operator()(const void* value) const { return call(*owner, what, value); }

    // Runs the handler on its owner. An exception is logged.
    void Run(const void* value) const;

  private:
    template <class C, class F, class... V> static auto Call(C& c, F f, const V&... v) -> decltype((c.*f)(v...)) { return (c.*f)(v...); }

    template <class C, class F, class... V> static auto Call(C&, F f, const V&... v) -> decltype(f(v...)) { return f(v...); }

    template <class C, class F, class V> static Async<> Run(C& c, F f, const V& v) {
        if constexpr (requires { Async<>(Call(c, f, v)); }) return Call(c, f, v);
        else if constexpr (requires { Async<>(Call(c, f)); }) return Call(c, f);
        else if constexpr (requires { Call(c, f, v); }) Call(c, f, v);
        else Call(c, f);
        return {};
    }

    Ref<Host> owner;
    bool isMethod = false;
    Async<> (*call)(Host&, const void*, const void*) = nullptr;
    alignas(8) char what[24];
};

class Signal {
  public:
    // Waits until the signal is next raised.
    class Wait : public ListNode<Wait> {
      public:
        Wait() = default;

        explicit Wait(const Signal& s) : signal(&s) {}

        bool await_ready() const { return false; }

        void await_suspend(std::coroutine_handle<> h);
        // Resumes the waiter. A null value means that the signal has been destroyed.
        void Wake(const void* told);

      protected:
        const void* Told() const;
        const Signal* signal = nullptr;
        const void* value = nullptr;
        std::coroutine_handle<> waiter;
    };

    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;
    ~Signal();
    // Returns whether anybody is bound to the signal or awaits it.
    bool IsWatched() const;
    void Unbind(const Host* owner) const;

  protected:
    // Binds the handler, and calls it at once with `now` unless that is null.
    void Attach(Handler handler, const void* now) const;
    void Notify(const void* value) const;
    struct Listeners;
    // This is null until somebody listens.
    mutable Listeners* listeners = nullptr;
};

template <class T> class Event : public Signal {
  public:
    struct Next : Wait {
        using Wait::Wait;

        T await_resume() { return *static_cast<const T*>(this->Told()); }
    };

    void operator()(T value) const { Notify(&value); }

    template <class C, class F> void Bind(C* owner, F f) const { Attach(Handler::Of<T>(owner, f), nullptr); }

    Next operator co_await() const { return Next(*this); }
};

template <class T> class Value : public Signal {
  public:
    Value(T v = {}) : value(v) {}

    operator const T&() const { return value; }

    Value& operator=(T v) {
        if (!(v == value)) {
            value = v;
            Notify();
        }
        return *this;
    }

    // Copies the value only. Each side keeps its own listeners.
    Value& operator=(const Value& other) { return *this = other.value; }

    Value& operator+=(T v) { return *this = value + v; }

    // Notifies the listeners even though nothing has changed.
    void Notify() const { Signal::Notify(&value); }

    // Binds the handler, and calls it at once with the present value.
    template <class C, class F> void Bind(C* owner, F f) const { Attach(Handler::Of<T>(owner, f), &value); }

    template <class C, class F> void BindChanges(C* owner, F f) const { Attach(Handler::Of<T>(owner, f), nullptr); }

    // Waits for the next change.
    typename Event<T>::Next operator co_await() const { return typename Event<T>::Next(*this); }

  private:
    T value;
};

template <class T> class ValueList {
  public:
    // Notifies after the event of the change that caused it.
    Value<int> Count;
    // Each event carries the item concerned; Replaced carries the new one.
    Event<T> Added, Removed, Replaced;

    void Add(T item) { Insert(int(items.size()), item); }

    // Inserts the item before the one at this index.
    void Insert(int index, T item) {
        items.insert(items.begin() + index, item);
        Added(item);
        Count = int(items.size());
    }

    void Replace(int index, T item) {
        items.at(size_t(index)) = item;
        Replaced(item);
    }

    // Removes the first item that equals this one.
    void Remove(T item) {
        for (unsigned i = 0; i < items.size(); ++i)
            if (items[i] == item) {
                items.erase(items.begin() + i);
                Removed(item);
                Count = int(items.size());
                return;
            }
    }

    void Clear() {
        items.clear();
        Count = 0;
    }

    const std::vector<T>& Items() const { return items; }

  private:
    std::vector<T> items;
};

// What several may ask for at once is on while any of its guards lives, in whatever order they go.
class Hold {
  public:
    [[nodiscard]] explicit Hold(Value<int>& holders) : holders(holders) { holders += 1; }

    Hold(const Hold&) = delete;

    ~Hold() { holders += -1; }

  private:
    Value<int>& holders;
};

} // namespace engine
