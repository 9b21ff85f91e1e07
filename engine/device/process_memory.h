// The process's memory: now, and at its peak over a stretch of work.
#pragma once
#include <fstream>
#include <string>

namespace engine {

// Returns one of the sizes that the kernel reports for this process.
inline double StatusMegabytes(const char* name) {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (double kilobytes; word == name && status >> kilobytes) return kilobytes / 1024;
    return 0;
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
    static constexpr int ResetPeak = 5;

    double before;
};

} // namespace engine
