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

} // namespace game
