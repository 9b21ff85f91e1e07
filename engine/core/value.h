// Values, lists and events that can be watched. A binding has an owner and ends
// with it; the same owner binding the same method again replaces, never doubles.
#pragma once
#include "engine/core/host.h"
#include <new>
#include <vector>

namespace engine {

// A method or a small lambda, together with the component or manager that it belongs to.
class Handler {
  public:
    Handler() = default;

    template <class V, class C, class F> static Handler Of(C* owner, F function) {
        static_assert(sizeof(F) <= sizeof(Handler::function) && __is_trivially_copyable(F), "capture this and an id or two, no records");
        Handler handler;
        handler.owner = owner;
        handler.isMethod = std::is_member_function_pointer_v<F>;
        ::new (static_cast<void*>(handler.function)) F(function);
        handler.call = [](Host& host, const void* function, const void* value) -> Async<> {
            return Run(static_cast<C&>(host), *static_cast<const F*>(function), *static_cast<const V*>(value));
        };
        return handler;
    }

    explicit operator bool() const { return bool(owner); }

    const Ref<Host>& Owner() const { return owner; }

    // Returns whether both are the same method or lambda of the same owner.
    bool operator==(const Handler& other) const;

    Async<> operator()(const void* value) const { return call(*owner, function, value); }

    // Runs the handler on its owner. An exception is logged.
    void Run(const void* value) const;

  private:
    template <class C, class F, class... V> static auto Call(C& owner, F method, const V&... value) -> decltype((owner.*method)(value...)) {
        return (owner.*method)(value...);
    }

    template <class C, class F, class... V> static auto Call(C&, F lambda, const V&... value) -> decltype(lambda(value...)) {
        return lambda(value...);
    }

    // The function may take the value or nothing, and may be a coroutine.
    template <class C, class F, class V> static Async<> Run(C& owner, F function, const V& value) {
        if constexpr (requires { Async<>(Call(owner, function, value)); }) return Call(owner, function, value);
        else if constexpr (requires { Async<>(Call(owner, function)); }) return Call(owner, function);
        else if constexpr (requires { Call(owner, function, value); }) Call(owner, function, value);
        else Call(owner, function);
        return {};
    }

    Ref<Host> owner;
    bool isMethod = false;
    Async<> (*call)(Host& host, const void* function, const void* value) = nullptr;
    // Holds the method pointer or the lambda.
    alignas(8) char function[24];
};

class Signal {
  public:
    // Waits until the signal is next raised.
    class Wait : public ListNode<Wait> {
      public:
        Wait() = default;

        explicit Wait(const Signal& awaited) : signal(&awaited) {}

        bool await_ready() const { return false; }

        void await_suspend(std::coroutine_handle<> awaiting);
        // Resumes the waiter. A null value means that the signal has been destroyed.
        void Wake(const void* newValue);

      protected:
        // Returns the value with which the signal was raised. Throws Cancelled if the signal has been destroyed.
        const void* ValueOrCancel() const;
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
    // Binds the handler, and calls it at once with the present value unless that is null.
    void Attach(Handler handler, const void* presentValue) const;
    void Notify(const void* value) const;
    struct Listeners;
    // Allocated when somebody first listens, because most signals never have a listener.
    mutable Listeners* listeners = nullptr;
};

template <class T> class Event : public Signal {
  public:
    struct Next : Wait {
        using Wait::Wait;

        T await_resume() { return *static_cast<const T*>(this->ValueOrCancel()); }
    };

    void operator()(T value) const { Notify(&value); }

    template <class C, class F> void Bind(C* owner, F function) const { Attach(Handler::Of<T>(owner, function), nullptr); }

    Next operator co_await() const { return Next(*this); }
};

template <class T> class Value : public Signal {
  public:
    Value(T initial = {}) : value(initial) {}

    operator const T&() const { return value; }

    Value& operator=(T newValue) {
        if (!(newValue == value)) {
            value = newValue;
            Notify();
        }
        return *this;
    }

    // Copies the value only. Each side keeps its own listeners.
    Value& operator=(const Value& other) { return *this = other.value; }

    Value& operator+=(T added) { return *this = value + added; }

    // Notifies the listeners even though nothing has changed.
    void Notify() const { Signal::Notify(&value); }

    // Binds the handler, and calls it at once with the present value.
    template <class C, class F> void Bind(C* owner, F function) const { Attach(Handler::Of<T>(owner, function), &value); }

    template <class C, class F> void BindChanges(C* owner, F function) const { Attach(Handler::Of<T>(owner, function), nullptr); }

    // Waits for the next change.
    typename Event<T>::Next operator co_await() const { return typename Event<T>::Next(*this); }

  private:
    T value;
};

template <class T> class ValueList {
  public:
    // Notifies after the event of the change that caused it.
    Value<int> count;
    // Each event carries the item concerned; Replaced carries the new one.
    Event<T> added, removed, replaced;

    void Add(T item) { Insert(int(items.size()), item); }

    // Inserts the item before the one at this index.
    void Insert(int index, T item) {
        items.insert(items.begin() + index, item);
        added(item);
        count = int(items.size());
    }

    void Replace(int index, T item) {
        items.at(size_t(index)) = item;
        replaced(item);
    }

    // Removes the first item that equals this one.
    void Remove(T item) {
        for (unsigned i = 0; i < items.size(); ++i) {
            if (!(items[i] == item)) continue;
            items.erase(items.begin() + i);
            removed(item);
            count = int(items.size());
            return;
        }
    }

    void Clear() {
        items.clear();
        count = 0;
    }

    const std::vector<T>& Items() const { return items; }

  private:
    std::vector<T> items;
};

// A counting guard: the holders are above 0 for as long as any such guard lives, so several users can keep the same thing on.
class Hold {
  public:
    [[nodiscard]] explicit Hold(Value<int>& holders) : holders(holders) { holders += 1; }

    Hold(const Hold&) = delete;

    ~Hold() { holders += -1; }

  private:
    Value<int>& holders;
};

} // namespace engine
