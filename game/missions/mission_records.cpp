/*
 * Lists the record fields and finds a mission's row by gdid on first use.
 */
#include "game/missions/mission_records.h"
#include "game/missions/mission_data_manager.h"

namespace game {

FIELDS(MS_MissionDB, idx, gdid, open, stars, stars_max);
FIELDS(MS_MainstreamDB, norm, hard);
FIELDS(MS_ScenarioDB, member1, member2, member3, member4, member5, member6, member7);

std::shared_ptr<const MissionData> MS_MissionDB::missionData() const {
    // A null result is looked up again at the next call, but a found row stays even if gdid is
    // written directly.
    if (!cachedMission) cachedMission = MissionDataManager::GetMissionData(gdid);
    return cachedMission;
}

// The mission must not be null.
void MS_MissionDB::SetMissionData(std::shared_ptr<const MissionData> mission) {
    cachedMission = mission;
    gdid = mission->Index;
    stars = stars_max = 0;
}

} // namespace game
