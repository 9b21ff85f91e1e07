// Adapters that raise a frequent event less often. Each is a member beside the event that it follows, and counts real time.
//     Debounced<Vec2> rested{scrolled, 0.125};      rested.Bind(this, &Self::OnRested);
#pragma once
#include "engine/core/time.h"
#include <vector>

namespace engine {

// Raises the last value once no other has come for the given time.
template <class T> class Debounced : public Host, public Event<T> {
  public:
    template <class S> Debounced(const S& source, double seconds) : seconds(seconds) { source.Bind(this, &Debounced::OnValue); }

  private:
    void OnValue(T value) {
        last = value;
        quietTimer = AwaitQuiet();
    }

    Async<> AwaitQuiet() {
        co_await RealSeconds(seconds);
        (*this)(last);
    }

    double seconds;
    T last{};
    Routine quietTimer;
};

// Raises all collected values once no other has come for the given time.
template <class T> class Batched : public Host, public Event<std::vector<T>> {
  public:
    template <class S> Batched(const S& source, double seconds) : seconds(seconds) { source.Bind(this, &Batched::OnValue); }

  private:
    void OnValue(T value) {
        collected.push_back(value);
        quietTimer = AwaitQuiet();
    }

    Async<> AwaitQuiet() {
        co_await RealSeconds(seconds);
        std::vector<T> batch;
        batch.swap(collected);
        (*this)(batch);
    }

    double seconds;
    std::vector<T> collected;
    Routine quietTimer;
};

// Raises a value, then ignores further ones for the given time.
template <class T> class Throttled : public Host, public Event<T> {
  public:
    template <class S> Throttled(const S& source, double seconds) : seconds(seconds) { source.Bind(this, &Throttled::OnValue); }

  private:
    void OnValue(T value) {
        if (Time::Real() < ignoreUntil) return;
        ignoreUntil = Time::Real() + seconds;
        (*this)(value);
    }

    double seconds, ignoreUntil = 0;
};

} // namespace engine
