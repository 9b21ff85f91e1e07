/*
 * Lists the members of the bingo records and requests by name, and gathers a line's numbered
 * reward members into one list. The names must match the declarations in packets.h, so a renamed
 * member has to change in both places.
 */
#include "game/events/packets.h"

namespace game {

FIELDS(BingoSlotInfo, seq, selected, mission_gdid, value, target, reward_no, reward_type, reward_id, reward_value, rewarded, str_key,
       short_cut, require_sub, str_key_vol, bingo_state);
FIELDS(BingoRewardInfo, inx, index, challengItem_Type1, challengItem1, challengItem1_Value, challengItem_Type2, challengItem2,
       challengItem2_Value, challengItem_Type3, challengItem3, challengItem3_Value, rewarded);
FIELDS(CompleteBingoList, w, h, d, cnt, max);
FIELDS(SC_BINGO_TOP_DATA, btid, remain_time, cur_seq, rw_string, list, reward, complete);
REQUEST(CS_BINGO_TOP, tab);
REQUEST(CS_BINGO_MEMBER_SELECT, btid);
REQUEST(CS_BINGO_SELECT_MISSION, seq);
REQUEST(CS_BINGO_DAILY_MISSION_REWARD, seq);
REQUEST(CS_BINGO_REWARD, number);
REQUEST(CS_BINGO_COMPLETE_TO_GEM, seq);

std::vector<BingoRewardInfo::QuestRewardData> BingoRewardInfo::Rewards() const {
    std::vector<QuestRewardData> rewards = {{REWARD_TYPE(challengItem_Type1), challengItem1, challengItem1_Value},
                                            {REWARD_TYPE(challengItem_Type2), challengItem2, challengItem2_Value},
                                            {REWARD_TYPE(challengItem_Type3), challengItem3, challengItem3_Value}};
    // Drops unused rewards and keeps the order of the rest. If only the second has type NONE, the
    // result holds the first and third, so a place in it is not the reward's number.
    std::erase_if(rewards, [](const QuestRewardData& reward) { return reward.Reward_Type <= REWARD_TYPE::NONE; });
    return rewards;
}

} // namespace game
