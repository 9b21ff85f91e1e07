/*
 * Lists the members of the records for achievements, quests and bingo. Answers use FIELDS, and
 * requests use REQUEST, which adds the members of CS_BaseSendData2.
 */
#include "game/net/records/quests.h"

namespace game {

FIELDS(SC_ACHIEVE_TOP, top);
FIELDS(SC_ACHIEVE_LIST, list);
FIELDS(SC_ACHIEVE_REWARD, result);
FIELDS(SC_QUEST_REWARD, result);
FIELDS(SC_CHALLENGE_LIST, list);
FIELDS(SC_MAINQUEST_INFO, cur);
FIELDS(SC_MAINQUEST_REWARD, cur, badge);
// This and the next two describe the records that SC_BINGO_TOP_DATA nests in list, reward and
// complete.
FIELDS(BingoSlotInfo, seq, selected, mission_gdid, value, target, reward_no, reward_type, reward_id, reward_value, rewarded, str_key,
       short_cut, require_sub, str_key_vol, bingo_state);
FIELDS(BingoRewardInfo, inx, index, challengItem_Type1, challengItem1, challengItem1_Value, challengItem_Type2, challengItem2,
       challengItem2_Value, challengItem_Type3, challengItem3, challengItem3_Value, rewarded);
FIELDS(CompleteBingoList, w, h, d, cnt, max);
FIELDS(SC_BINGO_TOP_DATA, btid, remain_time, cur_seq, rw_string, list, reward, complete);

REQUEST(CS_ACHIEVE_LIST, cate);
REQUEST(CS_ACHIEVE_REWARD, idx);
// Nothing but the base's members goes out here.
REQUEST(CS_QUEST_LIST);
REQUEST(CS_QUEST_REWARD, idx);
REQUEST(CS_CHALLENGE_LIST);
REQUEST(CS_MAINQUEST_INFO);
REQUEST(CS_MAINQUEST_REWARD, gdid);
REQUEST(CS_BINGO_TOP, tab);
REQUEST(CS_BINGO_MEMBER_SELECT, btid);
REQUEST(CS_BINGO_SELECT_MISSION, seq);
REQUEST(CS_BINGO_DAILY_MISSION_REWARD, seq);
REQUEST(CS_BINGO_REWARD, number);
REQUEST(CS_BINGO_COMPLETE_TO_GEM, seq);
// For gdid 7 without an advert's id, gdid goes out as 7 and tid as "0", followed by uid, n and
// token.
REQUEST(CS_AD_REWARD, gdid, tid);

} // namespace game
