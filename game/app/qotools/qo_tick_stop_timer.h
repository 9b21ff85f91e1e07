// A stopwatch in real time. The program does not use it.
#pragma once
#include "engine/core/time.h"
#include "engine/text/format.h"

namespace game::QoTools {

// Runs from its construction on, so Start is needed only to begin again. Reading the time does not
// stop it.
class QoTickStopTimer {
  public:
    void Start() { _tickStart = engine::Time::Real(); }

    // Adding 0.5 rounds to the nearest millisecond: 1.2346 seconds give 1235.
    int GetElapsedTime_MS() const { return int((engine::Time::Real() - _tickStart) * 1000 + 0.5); }

    float GetElapsedTime_Second() const { return float(GetElapsedTime_MS()) / 1000; }

    std::string GetElapsedTimeString() const { return "Elapsed Time : " + ElapsedTimeString2(); }

    float ElapsedTime() const { return GetElapsedTime_Second(); }

    std::string ElapsedTimeString() const { return GetElapsedTimeString(); }

    std::string ElapsedTimeString2() const { return engine::Format("{0:F2} Seconds", GetElapsedTime_Second()); }

    std::string ElapsedTimeString3() const {
        // Reads the clock once, so that minutes, seconds and milliseconds belong to the same
        // moment.
        int ms = GetElapsedTime_MS();
        return engine::Format("{0} Min {1}.{2} Seconds", ms / 60000, ms / 1000 % 60, ms % 1000);
    }

  private:
    double _tickStart = engine::Time::Real();
};

} // namespace game::QoTools
