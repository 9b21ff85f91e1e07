// The server's play log of one story mission.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct MissionData;

struct MissionPlayLog {
    RECORD(MissionPlayLog)
    long idx = 0;
    long gdid = 0; // the mission
    int auto1 = 0, auto2 = 0, auto3 = 0, auto4 = 0; // 1: that concept may be swept
    int cnt = 0; // plays today
    int stars = 0, stars_max = 0, status = 0, score_max = 0, score_cur = 0;
    bool bPlayed = false; // the client's own mark

    // Returns auto1 to auto4 for the sequences 1 to 4, and 0 for any other.
    int conceptResultValue(int sequence) const;
    // Returns null if the tables do not know the mission.
    std::shared_ptr<const MissionData> missionData() const;
};

// Returns the mission's log in a map of logs, which is made if it is missing, and marks it as played.
template <class Logs> auto& HandOutLog(Logs& logs, long mission) {
    auto& log = logs[mission];
    log.gdid = mission;
    log.bPlayed = true;
    return log;
}

// Stores a result's log unless the stored one has as many stars. Returns the stars that it adds.
template <class Logs, class Log> int StoreIfBetter(Logs& logs, const Log& result) {
    const bool isKnown = logs.contains(result.gdid);
    const int starsBefore = isKnown ? logs[result.gdid].stars_max : 0;
    if (isKnown && starsBefore >= result.stars) return 0;
    logs[result.gdid] = result;
    return result.stars - starsBefore;
}

} // namespace game
