// Follows one countdown of the global timer at a time.
#pragma once
#include "game/app/system/global_timer.h"
#include <algorithm>

namespace game {

// Returns the whole seconds that a countdown has left.
inline long SecondsLeft(const TimeStreamData& time) { return std::max(0L, long(time.CurrentTime)); }

class Countdown {
  public:
    // Calls the method at once and at every tick. A countdown of this name that is already running keeps its own time.
    template <class C> void Follow(const std::string& name, long seconds, C* owner, void (C::*onTick)(const TimeStreamData&)) {
        Unfollow();
        bool isRunning = GlobalTimer::HasTimeStream(name);
        stream = GlobalTimer::GetTimeStream(name);
        follower = owner;
        if (!isRunning) stream->SetTime(double(seconds), 0, TimeStreamType::DECREASE);
        stream->OnTimeStreamObservable.Bind(owner, onTick);
        (owner->*onTick)(stream->GetTimeStreamData());
    }

    // Stops the calls. The countdown runs on.
    void Unfollow() {
        if (stream && follower) stream->OnTimeStreamObservable.Unbind(follower.Get());
    }

    // Ends the countdown for everybody who follows it.
    void Remove() {
        if (stream) stream->Remove();
        stream = {};
    }

  private:
    Ref<TimeStream> stream;
    Ref<Host> follower;
};

} // namespace game
