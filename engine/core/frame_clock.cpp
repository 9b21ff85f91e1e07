#include "engine/core/frame_clock.h"
#include "engine/core/world.h"
#include <chrono>
#include <ctime>
#include <thread>

namespace engine {

// After a delay of up to this many seconds, frames follow each other without a pause until they have caught up.
static constexpr double LongestCatchUp = 0.1;

// Unlike the steady clock, this one goes on while the device sleeps.
double FrameClock::MachineTime() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

void FrameClock::WaitForNextFrame(double speed) {
    nextFrameTime += FrameLength() / speed;
    std::this_thread::sleep_for(std::chrono::duration<double>(nextFrameTime - MachineTime()));

    double lost = MachineTime() - nextFrameTime - LongestCatchUp;
    if (lost <= 0) return;
    nextFrameTime += lost;
    if (speed == 1) world->real += lost;
}

} // namespace engine
