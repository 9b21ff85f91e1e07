// The server's records of where the player stands in each story line.
#pragma once
#include "game/missions/mission_data.h"

namespace game {

struct MS_MissionDB {
    RECORD(MS_MissionDB)
    // Returns the row of the current mission, or null if the tables have none.
    std::shared_ptr<const MissionData> missionData() const;
    // Makes this mission the current one, not yet played.
    void SetMissionData(std::shared_ptr<const MissionData> mission);

    long idx = 0, gdid = 0, open = 0, stars = 0, stars_max = 0;
    mutable std::shared_ptr<const MissionData> cachedMission;
};

struct MS_MainstreamDB {
    RECORD(MS_MainstreamDB)
    std::optional<MS_MissionDB> norm, hard;
};

struct MS_ScenarioDB {
    RECORD(MS_ScenarioDB)
    std::optional<MS_MissionDB> member1, member2, member3, member4, member5, member6, member7;
};

} // namespace game
