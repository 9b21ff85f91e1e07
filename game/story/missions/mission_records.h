// The server's records of where the player stands in each story line.
#pragma once
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_play_log.h"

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
    // Returns a copy of the member's record. Without one, it stands at the member's first mission.
    MS_MissionDB GetMember(MEMBER_TYPE member) const;

    bool HasData(MEMBER_TYPE member) const;
    // Makes the log the member's record. What is no member is ignored.
    void SetMemberPlayData(MEMBER_TYPE member, const MissionPlayLog& log);
    // Returns the stored record, or null.
    MS_MissionDB* FindMember(MEMBER_TYPE member);

    std::optional<MS_MissionDB> member1, member2, member3, member4, member5, member6, member7;
};

} // namespace game
