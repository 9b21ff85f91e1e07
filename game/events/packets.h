// The requests of the bingo, with the records of their answers.
#pragma once
#include "game/common/types/reward_type.h"
#include "game/net/packet/request.h"

namespace game {

// A day of the bingo board.
struct BingoSlotInfo {
    RECORD(BingoSlotInfo)
    // Values of `rewarded`. Any other counts as taken, but has no stamp.
    static constexpr int NotTaken = 0, Stamped = 1;

    int seq = 0;
    int selected = 0; // 1 if its mission has been taken up
    long mission_gdid = 0;
    int value = 0, target = 0;
    int reward_no = 0, reward_type = 0;
    long reward_id = 0;
    int reward_value = 0, rewarded = 0;
    std::string str_key;
    int short_cut = 0, require_sub = 0;
    int str_key_vol = 0; // which values the mission's text names
    int bingo_state = 0;
};

// The rewards for one more completed line.
struct BingoRewardInfo {
    RECORD(BingoRewardInfo)
    // The values of `rewarded`.
    static constexpr int NotEarned = 0, Claimable = 1, Received = 2;

    struct QuestRewardData {
        REWARD_TYPE Reward_Type;
        int Reward_ID, Reward_Value;
    };

    // Returns those of the three rewards that have a type.
    std::vector<QuestRewardData> Rewards() const;

    bool IsReceived() const { return rewarded != NotEarned && rewarded != Claimable; }

    int inx = 0, index = 0;
    int challengItem_Type1 = 0, challengItem1 = 0, challengItem1_Value = 0;
    int challengItem_Type2 = 0, challengItem2 = 0, challengItem2_Value = 0;
    int challengItem_Type3 = 0, challengItem3 = 0, challengItem3_Value = 0;
    int rewarded = 0;
};

// The numbers of the completed rows, columns and diagonals, which count from 1.
struct CompleteBingoList {
    RECORD(CompleteBingoList)
    std::vector<int> w, h, d;
    int cnt = 0, max = 0;
};

struct SC_BINGO_TOP_DATA {
    ANSWER(SC_BINGO_TOP_DATA, STR_RESP_BINGO)
    int btid = 0;
    long remain_time = 0;
    int cur_seq = 0;
    std::string rw_string;
    // Empty before a member is chosen, and for the tab of the line rewards.
    std::vector<BingoSlotInfo> list;
    std::vector<BingoRewardInfo> reward;
    CompleteBingoList complete;
};

struct CS_BINGO_TOP : CS_BaseSendData2 {
    PACKET(CS_BINGO_TOP, BINGO_CHOISE, SC_BINGO_TOP_DATA)
    long tab = 0;
};

struct CS_BINGO_MEMBER_SELECT : CS_BaseSendData2 {
    PACKET(CS_BINGO_MEMBER_SELECT, BINGO_MEMBER_SELECT, SC_BINGO_TOP_DATA)
    int btid = 0;
};

struct CS_BINGO_SELECT_MISSION : CS_BaseSendData2 {
    PACKET(CS_BINGO_SELECT_MISSION, BINGO_SELECT_MISSION, SC_BINGO_TOP_DATA)
    int seq = 0;
};

struct CS_BINGO_DAILY_MISSION_REWARD : CS_BaseSendData2 {
    PACKET(CS_BINGO_DAILY_MISSION_REWARD, BINGO_DAILY_MISSION_REWARD, SC_BINGO_TOP_DATA)
    int seq = 0;
};

struct CS_BINGO_REWARD : CS_BaseSendData2 {
    PACKET(CS_BINGO_REWARD, BINGO_BINGO_LINE_REWARD, SC_BINGO_TOP_DATA)
    int number = 0;
};

struct CS_BINGO_COMPLETE_TO_GEM : CS_BaseSendData2 {
    PACKET(CS_BINGO_COMPLETE_TO_GEM, BINGO_COMPLETE_TO_GEM, SC_BINGO_TOP_DATA)
    int seq = 0;
};

} // namespace game
