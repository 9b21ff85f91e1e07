#include "engine/core/frame_clock.h"
#include "engine/core/world.h"
#include <chrono>
#include <ctime>
#include <thread>

namespace engine {

// A delay of up to so many seconds is made up for by frames that follow each other at once.
static constexpr double LongestCatchUp = 0.1;

// Unlike the steady clock, this one goes on while the device sleeps.
double FrameClock::MachineTime() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

void FrameClock::WaitForNextFrame(double speed) {
    due += FrameLength() / speed;
    std::this_thread::sleep_for(std::chrono::duration<double>(due - MachineTime()));

    double lost = MachineTime() - due - LongestCatchUp;
    if (lost <= 0) return;
    due += lost;
    if (speed == 1) world->real += lost;
}

} // namespace engine
