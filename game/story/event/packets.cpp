/*
 * Names the fields of the event stage's records and requests for the exchange with the server, and
 * holds one small lookup on a mission's record. A field that is added to a struct in the header
 * needs its name here too.
 */
#include "game/story/event/packets.h"

namespace game {

FIELDS(SC_EVENT_STAGE_CHAPTER_PLAYDATA::bonus_info, title, cards, para);
// bonus_Info, the list, differs from its element type bonus_info by one capital letter.
FIELDS(SC_EVENT_STAGE_CHAPTER_PLAYDATA, gdid, type, auto1, auto2, auto3, auto4, stars, stars_max, status, score_max, cnt, position, title,
       image, narvo_id, seq, IsSuccess, score_cur, coin_type, coin_id, coin_value, auto_limit, play_limit, limit_reset_type,
       limit_reset_value, npc_icon, npc_name, desc, para1, para2, para3, para4, clear_score1, clear_score2, clear_score3, clear_text1,
       clear_text2, clear_text3, fail_text, required_condition, slot_count, need_card_idx, bonus_Info, drop_index1, drop_index2,
       drop_index3, drop_index4, drop_index5);
FIELDS(EventStageList, list, coin, effect);
FIELDS(EventStageResult, cur, rw, bonus_rw);
FIELDS(EventStageReset, cur);

// This request has no parameters, so no field follows its name.
REQUEST(CS_EVNET_STAGE_TOP);
REQUEST(CS_EVENT_STAGE_LIST, chapter);
REQUEST(CS_EVENT_STAGE_INFO, mission);
REQUEST(CS_EVENT_STAGE_MISSION_START, chapter, mission);
REQUEST(CS_EVENT_STAGE_MISSION_REWARD, chapter, mission, cards);
REQUEST(CS_EVENT_STAGE_MISSION_AUTO, chapter, mission);
REQUEST(CS_EVENT_STAGE_MISSIONPLAYCOUNT_BUY, chapter, mission);
REQUEST(CS_EVENT_STAGE_ACHIEVE_REWARD, gdid);

int SC_EVENT_STAGE_CHAPTER_PLAYDATA::conceptResultValue(int sequence) const {
    // The leading 0 lets the sequence serve as the index: 2 gives auto2. The range check below
    // keeps 5 or -1 from reading outside the array.
    int results[] = {0, auto1, auto2, auto3, auto4};
    return sequence >= 1 && sequence <= 4 ? results[sequence] : 0;
}

} // namespace game
