// Waits and the clock. Every wait says in its name which time it uses.
#pragma once
#include "engine/core/value.h"
#include <cstdint>

namespace engine {

enum class Clock { NextFrame, FixedStep, EndOfFrame, Game, Real };

class Wait : public ListNode<Wait> {
  public:
    explicit Wait(Clock clock, double seconds = 0) : clock(clock), seconds(seconds) {}

    bool await_ready() const { return clock >= Clock::Game && seconds <= 0; }

    void await_suspend(std::coroutine_handle<> h);

    void await_resume() {}

  private:
    friend struct World;
    Clock clock;
    double seconds; // from the beginning of the wait; then the time at which it ends
    std::coroutine_handle<> waiter;
};

inline Wait NextFrame() { return Wait(Clock::NextFrame); } // never ends in the frame that began it

inline Wait FixedStep() { return Wait(Clock::FixedStep); }

inline Wait EndOfFrame() { return Wait(Clock::EndOfFrame); } // after drawing

inline Wait Seconds(double s) { return Wait(Clock::Game, s); } // stands still while the game's time does

inline Wait RealSeconds(double s) { return Wait(Clock::Real, s); } // never does

struct Time { // as the frame sees it; one clock for all
    static constexpr float Fixed = 0.02f;
    static constexpr int FramesPerSecond = 30;
    static float Frame(); // what the last frame took, in the game's time
    static float RealFrame(); // the same while the game's time stands still
    static float Smooth(); // as Frame, but one late frame makes no leap
    static double Game(); // since the start
    static double Real();
    static long FrameNumber();
    static std::int64_t Utc(); // the wall clock in milliseconds since 1970
    static int ZoneMinutes(); // what the player's zone adds to it
    static bool IsStopped();
};

struct TimeStopped : Hold { // the game's time stands still while any of these lives
    [[nodiscard]] TimeStopped();
};

template <class F> Async<> Until(F holds) { // looks once a frame: co_await Until([this] { return loaded; });
    while (!holds()) co_await NextFrame();
}

} // namespace engine
