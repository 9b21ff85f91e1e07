#include "game/app/system/time_stream.h"
#include "game/app/system/global_timer.h"
#include <cmath>

namespace game {

TimeStream* TimeStream::SetTime(double start, double end, TimeStreamType type, bool repeat) {
    IsRepeat = repeat;
    return Begin(start, end, type);
}

TimeStream* TimeStream::SetTimeInfinite(double start, TimeStreamType type) {
    IsInfinite = true;
    return Begin(start, 0, type);
}

TimeStream* TimeStream::Begin(double start, double end, TimeStreamType type) {
    data = {.StartTime = start, .EndTime = end, .RealCurrentTime = start, .CurrentTime = start};
    Type = type;
    isRunning = true;
    GlobalTimer::Instance().StartCounting();
    return this;
}

void TimeStream::Remove() {
    if (isRunning) GlobalTimer::RemoveTimeStream(Key); // else its name may be another's by now
}

void TimeStream::Tick(double elapsed) {
    bool isCountdown = Type == TimeStreamType::DECREASE;
    data.RealCurrentTime += isCountdown ? -elapsed : elapsed;
    data.CurrentTime = std::floor(data.RealCurrentTime);
    if (!IsInfinite && (isCountdown ? data.RealCurrentTime <= 0 : data.RealCurrentTime >= data.EndTime)) data.IsEnd = true;
    OnTimeStreamObservable(data);
    if (isRunning && data.IsEnd && !IsRepeat) Remove();
}

} // namespace game
