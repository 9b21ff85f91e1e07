// All running countdowns and count-ups, by their names. It ticks only while there are any.
#pragma once
#include "game/app/system/time_stream.h"
#include "game/common/singleton.h"
#include <map>

namespace game {

class GlobalTimer : public Singleton<GlobalTimer, Forgets::AtAccountChange> {
  public:
    // Ends everything that is running. The next player's waits have the same names, and would keep the time of the last one's.
    void OnAccountChange();

    // Returns the running stream of this key, or a new one that is yet to be set.
    static Ref<TimeStream> GetTimeStream(std::string key);
    // Returns whether a stream of this key is running.
    static bool HasTimeStream(std::string_view key);
    static void RemoveTimeStream(std::string_view key);

  private:
    friend class TimeStream;
    // Lets the stream run, and starts the ticking if it is the first.
    void AddTimeStream(TimeStream& stream);
    Async<> TimeCount();
    // Returns whether any stream is still running.
    bool Tick(double elapsed);

    using Streams = std::map<std::string, std::unique_ptr<TimeStream>, std::less<>>;
    Streams TimeStreamDic;
    // A stream may be removed during its own tick, so it is kept here until the next one.
    std::vector<std::unique_ptr<TimeStream>> removed;
    Routine ticking;
};

} // namespace game
