#pragma once
#include <ctime>

namespace engine {

// Returns the processor time that the calling thread has used, in seconds. Unlike the wall clock, a busy machine does not advance it.
inline double ThreadSeconds() {
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

} // namespace engine
