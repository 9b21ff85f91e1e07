// The process's peak memory over a stretch of work.
#pragma once
#include <fstream>
#include <string>

class PeakMemory {
  public:
    PeakMemory() {
        std::ofstream("/proc/self/clear_refs") << ResetPeak;
        before = PeakKilobytes();
    }

    // Returns by how many megabytes the peak has risen since construction.
    double Megabytes() const { return double(PeakKilobytes() - before) / 1024; }

  private:
    static constexpr int ResetPeak = 5;

    static long PeakKilobytes() {
        std::ifstream status("/proc/self/status");
        for (std::string word; status >> word;)
            if (long peak; word == "VmHWM:" && status >> peak) return peak;
        return 0;
    }

    long before;
};
