// Measures the process's memory: its current size, and its peak during a piece of work.
#pragma once
#include <fstream>
#include <string>

namespace engine {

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
