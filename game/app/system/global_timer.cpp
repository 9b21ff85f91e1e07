/*
 * Drives all named streams from one coroutine. AddTimeStream starts it if it isn't running,
 * TimeCount measures the real time between ticks, and Tick passes that on to each running stream.
 * The coroutine ends when a tick leaves nothing running. Removed streams move to a holding list
 * first, so that code still working with one doesn't lose it.
 */
#include "game/app/system/global_timer.h"
#include <algorithm>
#include <utility>

namespace game {

constexpr double TickSeconds = 0.1;

Ref<TimeStream> GlobalTimer::GetTimeStream(std::string key) {
    std::unique_ptr<TimeStream>& stream = Instance().TimeStreamDic[key];
    if (!stream) {
        stream = std::make_unique<TimeStream>();
        stream->Key = key;
    }
    return stream.get();
}

// A stream that was fetched but never started doesn't count, which is how Countdown knows that it
// must set the time.
bool GlobalTimer::HasTimeStream(std::string_view key) {
    const Streams& streams = Instance().TimeStreamDic;
    auto found = streams.find(key);
    return found != streams.end() && found->second->isRunning;
}

void GlobalTimer::RemoveTimeStream(std::string_view key) {
    GlobalTimer& self = Instance();
    auto found = self.TimeStreamDic.find(key);
    if (found == self.TimeStreamDic.end()) return;
    // Cleared first, so that a tick under way passes over this stream in its copied list.
    found->second->isRunning = false;
    self.removed.push_back(std::move(found->second));
    self.TimeStreamDic.erase(found);
}

void GlobalTimer::OnAccountChange() {
    while (!TimeStreamDic.empty()) RemoveTimeStream(std::string(TimeStreamDic.begin()->first));
}

void GlobalTimer::AddTimeStream(TimeStream& stream) {
    stream.isRunning = true;
    // A stream added during a tick finds the coroutine running and joins it, so there are never
    // two.
    if (!ticking.IsRunning()) ticking = TimeCount();
}

Async<> GlobalTimer::TimeCount() {
    double lastTick = Time::Real();
    bool isNeeded = true;
    while (isNeeded) {
        co_await RealSeconds(TickSeconds);
        double now = Time::Real();
        // Passes the measured time and not TickSeconds, so late frames lose nothing: after a wait
        // of 0.35 seconds, the streams move by 0.35.
        isNeeded = Tick(now - lastTick);
        lastTick = now;
    }
    // No further tick will come to free what the last one removed.
    removed.clear();
}

bool GlobalTimer::Tick(double elapsed) {
    removed.clear();
    std::vector<Ref<TimeStream>> all; // A copy, because a subscriber may remove any stream.
    for (auto& [key, stream] : TimeStreamDic) all.push_back(stream.get());
    for (Ref<TimeStream>& stream : all) {
        if (!stream->isRunning) continue;
        if (stream->GetStreamType() == TimeStreamType::INCREASE) stream->Increase(elapsed);
        else stream->Decrease(elapsed);
    }
    // Looks at the map and not at the copy, so streams that subscribers added during this tick
    // keep the ticking alive.
    return std::ranges::any_of(TimeStreamDic, [](auto& entry) { return entry.second->isRunning; });
}

} // namespace game
