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

    void await_suspend(std::coroutine_handle<> awaiting);

    void await_resume() {}

  private:
    friend struct World;
    Clock clock;
    // The length of the wait. Once it has begun, this is the clock's reading at which it ends instead.
    double seconds;
    std::coroutine_handle<> waiter;
};

// Waits for the next frame. It never ends in the frame that began it.
inline Wait NextFrame() { return Wait(Clock::NextFrame); }

inline Wait FixedStep() { return Wait(Clock::FixedStep); }

// Waits until this frame has been drawn.
inline Wait EndOfFrame() { return Wait(Clock::EndOfFrame); }

// Waits in game time, which can be stopped.
inline Wait Seconds(double seconds) { return Wait(Clock::Game, seconds); }

// Waits in real time, which never stops.
inline Wait RealSeconds(double seconds) { return Wait(Clock::Real, seconds); }

// The time of the current frame. All readings within one frame are the same.
struct Time {
    // The seconds from one fixed step to the next.
    static constexpr float Fixed = 0.02f;
    static constexpr int FramesPerSecond = 30;
    // Returns the last frame's duration in game time.
    static float Frame();
    // Returns the last frame's duration, also while game time is stopped.
    static float RealFrame();
    // Returns the frame's duration in game time, averaged over several frames so that a late one causes no visible jump.
    static float Smooth();
    // Returns the game time since the start, in seconds.
    static double Game();
    // Returns the real time since the start, in seconds.
    static double Real();
    static long FrameNumber();
    // Returns the wall clock, in milliseconds since 1970.
    static std::int64_t Utc();
    // Returns the offset of the player's time zone from UTC.
    static int ZoneMinutes();
    static bool IsStopped();
};

// Stops game time for as long as any such guard lives.
struct TimeStopped : Hold {
    [[nodiscard]] TimeStopped();
};

// Polls the condition once a frame: `co_await Until([this] { return loaded; });`
template <class F> Async<> Until(F condition) {
    while (!condition()) co_await NextFrame();
}

} // namespace engine
