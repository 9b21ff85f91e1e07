// All running countdowns and count-ups, by their names. It ticks only while there are any.
#pragma once
#include "engine/core/stage.h"
#include "game/app/system/time_stream.h"
#include <map>

namespace game {

class GlobalTimer : public Singleton<GlobalTimer> {
  public:
    static Ref<TimeStream> GetTimeStream(std::string key); // the one that runs, or a new one that is yet to be set
    static bool HasTimeStream(std::string_view key); // is it running?
    static void RemoveTimeStream(std::string_view key);

  private:
    friend class TimeStream;
    void StartCounting(); // until no stream runs any more
    Async<> TimeCount();
    bool Tick(double elapsed); // false: none runs any more
    using Streams = std::map<std::string, std::unique_ptr<TimeStream>, std::less<>>;
    Streams TimeStreamDic;
    std::vector<std::unique_ptr<TimeStream>> removed; // perhaps in the midst of their own tick
    Routine ticking;
};

} // namespace game
