// A named countdown or count-up in real time, which ticks ten times a second.
#pragma once
#include "engine/core/value.h"
#include <string>

namespace game {
using namespace engine;

enum class TimeStreamType { INCREASE, DECREASE };

// One tick of a stream. All times are in seconds.
struct TimeStreamData {
    double StartTime = 0;
    // The end of a count-up. A countdown ends at 0.
    double EndTime = 0;
    double RealCurrentTime = 0;
    // This is RealCurrentTime, rounded down to whole seconds.
    double CurrentTime = 0;
    bool IsEnd = false;
    bool operator==(const TimeStreamData&) const = default;
};

class TimeStream : public Host {
  public:
    // Set it up, bind to OnTimeStreamObservable, then let it run:
    //   Ref<TimeStream> timer = GlobalTimer::GetTimeStream("BingoRemainTime");
    //   timer->SetTime(seconds, 0, TimeStreamType::DECREASE)->OnTimeStreamObservable.Bind(this, &Self::OnTick);
    // Setting a running stream restarts it. A stream is removed at its end, unless it repeats: then it runs on past its end.
    TimeStream* SetTime(double start, double end, TimeStreamType type, bool repeat = false);
    // Works like SetTime, and keeps a flag for the stream's users. The ticks do not depend on it.
    TimeStream* SetTimeAllowNegative(double start, double end, TimeStreamType type, bool repeat, bool negative);
    // Makes the stream endless. It stays so when it is set again.
    TimeStream* SetTimeInfinite(double start, TimeStreamType type);
    // Stops the ticks and frees the key.
    void Remove();

    // Each is one tick: it moves the time, publishes it, and removes a stream that has ended and does not repeat.
    void Increase(double seconds);
    void Decrease(double seconds);

    const std::string& GetKey() const { return Key; }

    TimeStreamType GetStreamType() const { return Type; }

    const TimeStreamData& GetTimeStreamData() const { return data; }

    Event<TimeStreamData> OnTimeStreamObservable;
    bool AllowNegative = false;

  private:
    friend class GlobalTimer;
    TimeStream* Begin(double start, double end, TimeStreamType type);
    void Publish(bool reachedEnd);
    std::string Key;
    TimeStreamData data;
    TimeStreamType Type = TimeStreamType::INCREASE;
    bool IsInfinite = false, IsRepeat = false, isRunning = false;
};

} // namespace game
