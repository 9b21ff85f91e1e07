// A named countdown or count-up in real time, told ten times a second.
#pragma once
#include "engine/core/value.h"
#include <string>

namespace game {
using namespace engine;

enum class TimeStreamType { INCREASE, DECREASE };

struct TimeStreamData { // in seconds
    double StartTime = 0;
    double EndTime = 0; // of a count-up; a countdown ends at 0
    double RealCurrentTime = 0;
    double CurrentTime = 0; // whole seconds, rounded down
    bool IsEnd = false;
    bool operator==(const TimeStreamData&) const = default;
};

class TimeStream : public Host {
  public:
    // Set it up, bind to OnTimeStreamObservable, then let it run:
    //   Ref<TimeStream> timer = GlobalTimer::GetTimeStream("BingoRemainTime");
    //   timer->SetTime(seconds, 0, TimeStreamType::DECREASE)->OnTimeStreamObservable.Bind(this, &Self::OnTick);
    // Setting one that runs begins its time anew. An ended one goes away unless it repeats: it then runs on past its end.
    TimeStream* SetTime(double start, double end, TimeStreamType type, bool repeat = false);
    TimeStream* SetTimeInfinite(double start, TimeStreamType type);
    void Remove(); // no more ticks; its name is free again

    const std::string& GetKey() const { return Key; }

    TimeStreamType GetStreamType() const { return Type; }

    const TimeStreamData& GetTimeStreamData() const { return data; }

    Event<TimeStreamData> OnTimeStreamObservable;

  private:
    friend class GlobalTimer;
    TimeStream* Begin(double start, double end, TimeStreamType type);
    void Tick(double elapsed);
    std::string Key;
    TimeStreamData data;
    TimeStreamType Type = TimeStreamType::INCREASE;
    bool IsInfinite = false, IsRepeat = false, isRunning = false;
};

} // namespace game
