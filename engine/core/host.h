// The owner of coroutines and handlers: a component or a manager. They end with it.
//
// How to start a coroutine         When it ends, if it has not run to its end
// host.RunWhileShown(Work())       its component's object is hidden, StopRoutines, or the host is destroyed
// host.RunWhileAlive(Work())       the host is destroyed
// button->Bind(this, &Self::Tap)   as RunWhileAlive; the button ignores taps until then
// routine = Work()                 another one is assigned to the Routine, or Routine::Stop; otherwise as RunWhileShown
// co_await Work()                  with the coroutine that awaits it
#pragma once
#include "engine/core/async.h"
#include "engine/core/ref.h"

namespace engine {

class Host : public RefTarget {
  public:
    ~Host() override;
    // Starts a coroutine that also ends when the object is hidden, or on StopRoutines.
    void RunWhileShown(Async<> work) const;
    // Starts a coroutine that ends only with this host, as a tap's handler does.
    void RunWhileAlive(Async<> work) const;
    // Cancels what RunWhileShown has started.
    void StopRoutines() const;

  private:
    friend class Frame;
    friend class Stage;
    friend class Object;
    friend struct World;
    // Cancels all coroutines. It must be called while the members still exist, because the coroutines' guards use them.
    void EndAll() const;
    void Begin(Async<> work, bool isRoutine) const;
    mutable IntrusiveList<Frame> frames;
};

// Holds one running coroutine. Assigning a new one cancels the previous one.
class Routine {
  public:
    // Cancels the previous coroutine, then starts this one.
    void operator=(Async<> work);
    void Stop();
    bool IsRunning() const;

  private:
    Async<> work;
};

// Sets a variable, and sets it to a second value when it goes out of scope.
template <class T> class ScopedValue {
  public:
    [[nodiscard]] ScopedValue(T& variable, T value, T after) : variable(variable), after(after) { variable = value; }

    ScopedValue(const ScopedValue&) = delete;

    ~ScopedValue() { variable = after; }

  private:
    T& variable;
    T after;
};

} // namespace engine
