/*
 * Keeps suspended coroutines in one list per clock and resumes them when that clock reaches the
 * reading at which they end. Beginning a wait turns its length into that reading. The time
 * functions read what the world last advanced to.
 */
#include "engine/core/time.h"
#include "engine/core/world.h"

namespace engine {

void Wait::await_suspend(std::coroutine_handle<> awaiting) {
    waiter = awaiting;
    // A wait begun in frame 7 ends at 8. Fixed steps and frame ends have no reading, so their
    // waits end at the next Wake of their clock.
    if (clock == Clock::NextFrame) seconds = double(world->frameNumber + 1);
    if (clock == Clock::Game) seconds += world->game;
    if (clock == Clock::Real) seconds += world->real;
    world->waits[int(clock)].Add(*this);
}

// Returns what a clock shows, in frames or seconds.
static double Reading(const World& world, Clock clock) {
    switch (clock) {
        case Clock::NextFrame: return double(world.frameNumber);
        case Clock::Game: return world.game;
        case Clock::Real: return world.real;
        default: return 0;
    }
}

// A wait that begins while others are woken joins the new list, so it lasts until the next frame.
void World::Wake(Clock clock) {
    // Thirty frames of 1/30 second may add up to slightly less than 1, and a wait of one second
    // should not take another frame for that.
    constexpr double RoundingError = 1e-6;
    double now = Reading(*this, clock);
    IntrusiveList<Wait> candidates;
    candidates.Take(waits[int(clock)]);
    while (Wait* wait = candidates.First()) {
        // The wait leaves its list first, because resuming the coroutine may destroy it.
        wait->Leave();
        if (wait->seconds <= now + RoundingError) wait->waiter.resume();
        else waits[int(clock)].Add(*wait);
    }
}

float Time::Frame() { return IsStopped() ? 0 : float(world->frameSeconds); }

float Time::RealFrame() { return float(world->frameSeconds); }

float Time::Smooth() { return IsStopped() ? 0 : float(world->smoothSeconds); }

double Time::Game() { return world->game; }

double Time::Real() { return world->real; }

long Time::FrameNumber() { return world->frameNumber; }

std::int64_t Time::Utc() { return world->utcAtStart + std::int64_t(world->real * 1000); }

int Time::ZoneMinutes() { return world->settings.zoneMinutes; }

// Guards are counted, so time goes on only when the last one has gone.
bool Time::IsStopped() { return world->timeStops > 0; }

TimeStopped::TimeStopped() : Hold(world->timeStops) {}

} // namespace engine
