#include "host/tour/frame_times.h"
#include "engine/core/thread_clock.h"
#include <cstdio>

namespace host {

void FrameTimes::AddFrame(double milliseconds) {
    longest = std::max(longest, milliseconds);
    sum += milliseconds;
    ++frames;
}

void FrameTimes::End() {
    std::printf("%s.longest.ms %.4g ms\n", name.c_str(), longest);
    std::printf("%s.mean.ms %.4g ms\n", name.c_str(), frames ? sum / frames : 0);
    std::printf("%s.sum.ms %.4g ms\n", name.c_str(), sum);
    name.clear();
}

double FrameTimes::ThreadTime() { return engine::ThreadSeconds() * 1e3; }

} // namespace host
