/*
 * Lists the fields that the story packets carry, and turns a team's card ids into the text that a
 * reward request sends.
 */
#include "game/story/missions/packets.h"
#include <algorithm>

namespace game {

FIELDS(CHAPTER_REWARD, reward1, reward2, reward3, reward4);
FIELDS(SC_CHAPTER_PLAYDATA, cur, list, timelock, reset_time);

REQUEST(CS_CHAPTER_PLAYDATA, chapter, mode);
REQUEST(CS_MISSION_INFO, mission, mode);
REQUEST(CS_CHAPTER_REWARD, mode, chapter, reward);
REQUEST(CS_MISSION_START, chapter, mission, mode);
REQUEST(CS_MISSION_REWARD, chapter, mission, (concept_, "concept"), cards, mode);
REQUEST(CS_MISSION_AUTO, chapter, mission, (concept_, "concept"), mode);
REQUEST(CS_MISSIONPLAYCOUNT_BUY, mode, chapter, mission);

// Compacts in place: the kept end never passes the id being read, so 5, 3, 5, 7 becomes 5, 3, 7.
std::string JoinCards(std::vector<long> ids) {
    auto kept = ids.begin();
    for (long id : ids)
        if (std::find(ids.begin(), kept, id) == kept) *kept++ = id;
    ids.erase(kept, ids.end());
    return JoinIds(ids);
}

} // namespace game
