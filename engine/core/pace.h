// Events that come too often, at a calmer pace. Each stands as a member beside what it listens to; times are real ones.
//     Debounced<Vec2> Rested{Scrolled, 0.125};      Rested.Bind(this, &Self::OnRested);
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
        resting = AwaitQuiet();
    }

    Async<> AwaitQuiet() {
        co_await RealSeconds(seconds);
        (*this)(last);
    }

    double seconds;
    T last{};
    Routine resting;
};

// Raises all collected values once no other has come for the given time.
template <class T> class Batched : public Host, public Event<std::vector<T>> {
  public:
    template <class S> Batched(const S& source, double seconds) : seconds(seconds) { source.Bind(this, &Batched::OnValue); }

  private:
    void OnValue(T value) {
        all.push_back(value);
        resting = AwaitQuiet();
    }

    Async<> AwaitQuiet() {
        co_await RealSeconds(seconds);
        std::vector<T> told;
        told.swap(all);
        (*this)(told);
    }

    double seconds;
    std::vector<T> all;
    Routine resting;
};

// Raises a value, then ignores further ones for the given time.
template <class T> class Throttled : public Host, public Event<T> {
  public:
    template <class S> Throttled(const S& source, double seconds) : seconds(seconds) { source.Bind(this, &Throttled::OnValue); }

  private:
    void OnValue(T value) {
        if (Time::Real() < deafUntil) return;
        deafUntil = Time::Real() + seconds;
        (*this)(value);
    }

    double seconds, deafUntil = 0;
};

} // namespace engine
