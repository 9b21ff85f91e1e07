#include "game/story/missions/mission_play_log.h"
#include "game/story/missions/mission_data_manager.h"

namespace game {

FIELDS(MissionPlayLog, idx, gdid, auto1, auto2, auto3, auto4, cnt, stars, stars_max, status, score_max, score_cur);

int MissionPlayLog::conceptResultValue(int sequence) const {
    int values[] = {auto1, auto2, auto3, auto4};
    return sequence >= 1 && sequence <= 4 ? values[sequence - 1] : 0;
}

std::shared_ptr<const MissionData> MissionPlayLog::missionData() const { return MissionDataManager::GetMissionData(gdid); }

} // namespace game
