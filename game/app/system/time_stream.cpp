/*
 * Moves a stream's time up or down and tells its subscribers on each tick. The setters all go
 * through Begin, which resets the times and hands the stream to GlobalTimer; Increase and Decrease
 * then feed Publish, which decides whether the stream has ended.
 */
#include "game/app/system/time_stream.h"
#include "game/app/system/global_timer.h"
#include <cmath>

namespace game {

TimeStream* TimeStream::SetTime(double start, double end, TimeStreamType type, bool repeat) {
    IsRepeat = repeat;
    return Begin(start, end, type);
}

TimeStream* TimeStream::SetTimeAllowNegative(double start, double end, TimeStreamType type, bool repeat, bool negative) {
    SetTime(start, end, type, repeat);
    // Has to follow SetTime, because Begin clears the flag.
    AllowNegative = negative;
    return this;
}

TimeStream* TimeStream::SetTimeInfinite(double start, TimeStreamType type) {
    IsInfinite = true;
    return Begin(start, 0, type);
}

TimeStream* TimeStream::Begin(double start, double end, TimeStreamType type) {
    data = {.StartTime = start, .EndTime = end, .RealCurrentTime = start, .CurrentTime = start};
    Type = type;
    AllowNegative = false;
    GlobalTimer::Instance().AddTimeStream(*this);
    return this;
}

void TimeStream::Remove() {
    if (isRunning) GlobalTimer::RemoveTimeStream(Key); // Otherwise the key may belong to another stream by now.
}

void TimeStream::Increase(double seconds) {
    data.RealCurrentTime += seconds;
    Publish(data.RealCurrentTime >= data.EndTime);
}

void TimeStream::Decrease(double seconds) {
    data.RealCurrentTime -= seconds;
    Publish(data.RealCurrentTime <= 0);
}

void TimeStream::Publish(bool reachedEnd) {
    data.CurrentTime = std::floor(data.RealCurrentTime);
    if (reachedEnd && !IsInfinite) data.IsEnd = true;
    OnTimeStreamObservable(data);
    // Reads IsEnd again after the event, so a subscriber that sets the stream anew from its
    // handler keeps it: Begin has cleared IsEnd by then.
    if (isRunning && data.IsEnd && !IsRepeat) Remove();
}

} // namespace game
