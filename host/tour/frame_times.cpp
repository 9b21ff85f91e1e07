#include "host/tour/frame_times.h"
#include <cstdio>
#include <ctime>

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

double FrameTimes::ThreadTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

} // namespace host
