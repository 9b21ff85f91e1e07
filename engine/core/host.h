// What coroutines and handlers belong to: a component or a manager.
#pragma once
#include "engine/core/async.h"
#include "engine/core/ref.h"

namespace engine {

class Host : public RefTarget {
  public:
    ~Host() override;
    void Start(Async<> work) const; // a routine: ends when its object is hidden, by StopRoutines, or with its host
    void Run(Async<> work) const; // a one-shot stream, as a tap's handler is one: ends with its host only
    void StopRoutines() const;

  private:
    friend class Frame;
    friend class Stage;
    friend class Object;
    friend struct World;
    void EndAll() const; // before the delete: guards and waits still need the members
    void Begin(Async<> work, bool isRoutine) const;
    mutable IntrusiveList<Frame> frames;
};

class Routine { // a routine under a name: a new one ends the one before
  public:
    void operator=(Async<> work); // ends the old one, then starts this
    void Stop();
    bool IsRunning() const;

  private:
    Async<> work;
};

template <class T> class ScopedValue { // sets a variable, and sets it again when it goes
  public:
    [[nodiscard]] ScopedValue(T& variable, T now, T after) : variable(variable), after(after) { variable = now; }

    ScopedValue(const ScopedValue&) = delete;

    ~ScopedValue() { variable = after; }

  private:
    T& variable;
    T after;
};

} // namespace engine
