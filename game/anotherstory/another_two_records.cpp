/*
 * Describes the fields of the mission records and ties a record to its table row, looked up by
 * gdid on first use.
 */
#include "game/anotherstory/another_two_records.h"
#include "game/anotherstory/another_two_data_manager.h"
#include "game/anotherstory/another_two_mission_manager.h"
#include "game/common/records/another_two_mission_db.h"

namespace game {

DESCRIBE(AnotherTwoMissionPlayLog, MissionPlayLog, FIELD(percent), FIELD(percent_cur));

FIELDS(AnotherTwoMissionDB, idx, gdid, open, stars, stars_max);

std::shared_ptr<const AnotherTwoData> AnotherTwoMissionDB::anotherTwoData() const {
    // A failed lookup leaves the cache null, so the next call tries again.
    if (!cachedMission) cachedMission = AnotherTwoDataManager::GetMissionData(gdid);
    return cachedMission;
}

void AnotherTwoMissionDB::SetMissionData(std::shared_ptr<const AnotherTwoData> mission) {
    cachedMission = mission;
    // The id changes together with the cached row, or the two would name different missions.
    gdid = mission->Index;
    stars = stars_max = 0;
}

} // namespace game
