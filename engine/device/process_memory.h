// Tunes and measures the process's memory.
#pragma once
#include <fstream>
#include <malloc.h>
#include <string>

namespace engine {

// Makes the heap use large buffers again, such as those of pictures, films and answers. By default, the C library takes each from the
// kernel and gives it back, and touching the new pages costs more than the work on them. Call it before the first thread starts.
inline void KeepFreedMemory() {
    constexpr int Megabyte = 1 << 20;
    mallopt(M_MMAP_THRESHOLD, 32 * Megabyte); // The largest value that it accepts.
    mallopt(M_TRIM_THRESHOLD, 64 * Megabyte);
    mallopt(M_TOP_PAD, 4 * Megabyte);
    mallopt(M_ARENA_MAX, 1); // Threads share what one of them has freed.
}

// Returns one of the sizes that the kernel reports for this process.
inline double StatusMegabytes(const char* name) {
    std::ifstream status("/proc/self/status");
    std::string word;
    while (status >> word && word != name) {}
    double kilobytes = 0;
    status >> kilobytes;
    return kilobytes / 1024;
}

inline double ResidentMegabytes() { return StatusMegabytes("VmRSS:"); }

inline double PeakMegabytes() { return StatusMegabytes("VmHWM:"); }

class PeakMemory {
  public:
    PeakMemory() {
        std::ofstream("/proc/self/clear_refs") << ResetPeak;
        before = PeakMegabytes();
    }

    // Returns by how many megabytes the peak has risen since construction.
    double Megabytes() const { return PeakMegabytes() - before; }

  private:
    static constexpr int ResetPeak = 5; // The kernel's code for resetting the peak.

    double before;
};

} // namespace engine
