// Achievements, quests, challenges, the main quest and bingo.
#pragma once
#include "game/mainpage/main_page_records.h"
#include "game/net/packet/request.h"
#include "game/quests/achieve_db.h"

namespace game {

// No request below names this record as its answer. Send<SC_ACHIEVE_TOP>(id) can ask for it with a
// packet id.
struct SC_ACHIEVE_TOP {
    ANSWER(SC_ACHIEVE_TOP, STR_RESP_ACHIEVE)
    std::vector<ACHIEVETOP> top;
};
struct SC_ACHIEVE_LIST {
    // The place is the same as that of SC_ACHIEVE_TOP. The two differ only in the member that they
    // read there, so the record must fit the packet that was sent.
    ANSWER(SC_ACHIEVE_LIST, STR_RESP_ACHIEVE)
    std::vector<ACHIEVEDB> list;
};
// The result is not optional, so the record itself cannot tell a missing result from one with
// default values.
struct SC_ACHIEVE_REWARD {
    ANSWER(SC_ACHIEVE_REWARD, STR_RESP_ACHIEVE)
    ACHIEVEDB result;
};
struct SC_QUEST_REWARD {
    ANSWER(SC_QUEST_REWARD, STR_RESP_QUEST)
    ACHIEVEDB result;
};
// Challenges are read from the achievements' place and in the achievements' form.
struct SC_CHALLENGE_LIST {
    ANSWER(SC_CHALLENGE_LIST, STR_RESP_ACHIEVE)
    std::vector<ACHIEVEDB> list;
};
// Two things can be absent: the record, which Answered reports, and cur within it. Check both
// before using cur.
struct SC_MAINQUEST_INFO {
    ANSWER(SC_MAINQUEST_INFO, STR_RESP_MAINQUEST)
    std::optional<MainQuestCurrntInfo> cur;
};
struct SC_MAINQUEST_REWARD {
    ANSWER(SC_MAINQUEST_REWARD, STR_RESP_MAINQUEST)
    std::optional<MainQuestCurrntInfo> cur;
    int badge = 0;
};

struct CS_ACHIEVE_LIST : CS_BaseSendData2 {
    // PACKET supplies the Id and the Answer that Send(request) relies on, so the caller names
    // neither.
    PACKET(CS_ACHIEVE_LIST, ACHIEVE_LIST, SC_ACHIEVE_LIST)
    int cate = 0;
};
struct CS_ACHIEVE_REWARD : CS_BaseSendData2 {
    PACKET(CS_ACHIEVE_REWARD, ACHIEVE_REWARD, SC_ACHIEVE_REWARD)
    long idx = 0;
};
struct CS_QUEST_LIST : CS_BaseSendData2 {
    // No answer record is named, so Answer is Json and the caller gets the whole data. Reading it
    // never throws NotFoundPacketResultException, whatever the data lacks.
    PACKET(CS_QUEST_LIST, QUEST_LIST)
};
struct CS_QUEST_REWARD : CS_BaseSendData2 {
    PACKET(CS_QUEST_REWARD, QUEST_REWARD, SC_QUEST_REWARD)
    long idx = 0;
};
struct CS_CHALLENGE_LIST : CS_BaseSendData2 {
    PACKET(CS_CHALLENGE_LIST, CHALLENGE_LIST, SC_CHALLENGE_LIST)
};
struct CS_MAINQUEST_INFO : CS_BaseSendData2 {
    PACKET(CS_MAINQUEST_INFO, MAINQUEST_INFO, SC_MAINQUEST_INFO)
};
struct CS_MAINQUEST_REWARD : CS_BaseSendData2 {
    // The answer brings cur again, so the caller can go on from it without sending
    // CS_MAINQUEST_INFO.
    PACKET(CS_MAINQUEST_REWARD, MAINQUEST_REWARD, SC_MAINQUEST_REWARD)
    long gdid = 0;
};

struct BingoSlotInfo {
    RECORD(BingoSlotInfo)
    int seq = 0;
    int selected = 0; // 1: its mission is the chosen one
    long mission_gdid = 0;
    int value = 0, target = 0;
    int reward_no = 0, reward_type = 0;
    long reward_id = 0;
    int reward_value = 0, rewarded = 0;
    std::string str_key;
    int short_cut = 0, require_sub = 0;
    int str_key_vol = 0; // how its text is put together
    int bingo_state = 0;
};
struct BingoRewardInfo { // for a line
    RECORD(BingoRewardInfo)
    int inx = 0, index = 0;
    // Three entries stand side by side, each with a type, an item and a value. Code that handles
    // them must name each one, as the numbers are part of the members' names.
    int challengItem_Type1 = 0, challengItem1 = 0, challengItem1_Value = 0;
    int challengItem_Type2 = 0, challengItem2 = 0, challengItem2_Value = 0;
    int challengItem_Type3 = 0, challengItem3 = 0, challengItem3_Value = 0;
    int rewarded = 0;
};
struct CompleteBingoList { // the lines that are complete
    RECORD(CompleteBingoList)
    std::vector<int> w, h, d;
    int cnt = 0, max = 0;
};
// All six bingo requests below are answered with this record, so a caller can handle a choice or a
// claimed reward with the same code as the first look at the board.
struct SC_BINGO_TOP_DATA {
    ANSWER(SC_BINGO_TOP_DATA, STR_RESP_BINGO)
    int btid = 0;
    long remain_time = 0;
    int cur_seq = 0;
    std::string rw_string;
    std::vector<BingoSlotInfo> list; // none: no board is in play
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
// This asks for a line's reward and identifies it by number, whereas the daily mission's reward
// goes by seq.
struct CS_BINGO_REWARD : CS_BaseSendData2 {
    PACKET(CS_BINGO_REWARD, BINGO_BINGO_LINE_REWARD, SC_BINGO_TOP_DATA)
    int number = 0;
};
struct CS_BINGO_COMPLETE_TO_GEM : CS_BaseSendData2 {
    PACKET(CS_BINGO_COMPLETE_TO_GEM, BINGO_COMPLETE_TO_GEM, SC_BINGO_TOP_DATA)
    int seq = 0;
};

// There is no answer record. What was granted is found in the Reward of the Answered.
struct CS_AD_REWARD : CS_BaseSendData2 { // for watching an advert
    PACKET(CS_AD_REWARD, AD_REWARD)
    long gdid = 0;
    // Left empty, it is printed as "0", so the request can also be built without an advert's id.
    ImpressionId tid;
};

} // namespace game
