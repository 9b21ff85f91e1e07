// The requests of the event stage, with the records of their answers.
#pragma once
#include "game/common/records/reward_db.h"
#include "game/net/packet/request.h"

namespace game {

// A mission of the event, and how the player has done in it.
struct SC_EVENT_STAGE_CHAPTER_PLAYDATA {
    RECORD(SC_EVENT_STAGE_CHAPTER_PLAYDATA)

    // The cards that raise the score, and by how much.
    struct bonus_info {
        RECORD(bonus_info)
        std::string title;
        std::vector<long> cards;
        int para = 0; // in hundredths of a percent
    };

    long gdid = 0;
    int type = 0;
    int auto1 = 0, auto2 = 0, auto3 = 0, auto4 = 0;
    int stars = 0, stars_max = 0, status = 0, score_max = 0;
    int cnt = 0; // the plays used today, of play_limit and auto_limit
    int position = 0;
    std::string title, image, narvo_id;
    int seq = 0; // its number on the map
    bool IsSuccess = false;
    int score_cur = 0;
    int coin_type = 0, coin_id = 0, coin_value = 0;
    int auto_limit = 0, play_limit = 0; // A play_limit of 0 means that there is no limit.
    int limit_reset_type = 0, limit_reset_value = 0;
    long npc_icon = 0;
    std::string npc_name, desc;
    int para1 = 0, para2 = 0, para3 = 0, para4 = 0;
    int clear_score1 = 0, clear_score2 = 0, clear_score3 = 0; // for each star
    std::string clear_text1, clear_text2, clear_text3, fail_text, required_condition;
    int slot_count = 0, need_card_idx = 0;
    std::vector<bonus_info> bonus_Info;
    int drop_index1 = 0, drop_index2 = 0, drop_index3 = 0, drop_index4 = 0, drop_index5 = 0;

    // Returns the result of the concept with this number, from 1 to 4, or 0 for any other number.
    int conceptResultValue(int sequence) const;
};

struct EventStageList {
    ANSWER(EventStageList, STR_RESP_EVENT_STAGE_MISSION_RESULT)
    std::vector<SC_EVENT_STAGE_CHAPTER_PLAYDATA> list;
    long coin = 0;
    Json effect; // the event's look, as texts by the names of EVENT_STAGE_DATA_KEY
};

struct EventStageResult {
    ANSWER(EventStageResult, STR_RESP_EVENT_STAGE_MISSION_RESULT)
    SC_EVENT_STAGE_CHAPTER_PLAYDATA cur;
    std::vector<RewardDB> rw, bonus_rw; // one record for each play
};

struct EventStageReset {
    ANSWER(EventStageReset, STR_RESP_MS_MISSION_RESULT)
    SC_EVENT_STAGE_CHAPTER_PLAYDATA cur;
};

struct CS_EVNET_STAGE_TOP : CS_BaseSendData2 {
    PACKET(CS_EVNET_STAGE_TOP, EVENT_STAGE)
};

struct CS_EVENT_STAGE_LIST : CS_BaseSendData2 {
    PACKET(CS_EVENT_STAGE_LIST, EVENT_STAGE_LIST, EventStageList)
    long chapter = 0;
};

struct CS_EVENT_STAGE_INFO : CS_BaseSendData2 {
    PACKET(CS_EVENT_STAGE_INFO, EVENT_STAGE_INFO, EventStageResult)
    long mission = 0;
};

struct CS_EVENT_STAGE_MISSION_START : CS_BaseSendData2 {
    PACKET(CS_EVENT_STAGE_MISSION_START, EVENT_STAGE_START, EventStageResult)
    long chapter = 0, mission = 0;
};

struct CS_EVENT_STAGE_MISSION_REWARD : CS_BaseSendData2 {
    PACKET(CS_EVENT_STAGE_MISSION_REWARD, EVNET_STAGE_REWARD, EventStageResult)
    long chapter = 0, mission = 0;
    std::string cards; // the cards' unique ids, as JoinCards writes them
};

struct CS_EVENT_STAGE_MISSION_AUTO : CS_BaseSendData2 {
    PACKET(CS_EVENT_STAGE_MISSION_AUTO, EVENT_STAGE_AUTO, EventStageResult)
    long chapter = 0, mission = 0;
};

struct CS_EVENT_STAGE_MISSIONPLAYCOUNT_BUY : CS_BaseSendData2 {
    PACKET(CS_EVENT_STAGE_MISSIONPLAYCOUNT_BUY, EVENT_STAGE_RESET, EventStageReset)
    long chapter = 0, mission = 0;
};

struct CS_EVENT_STAGE_ACHIEVE_REWARD : CS_BaseSendData2 {
    PACKET(CS_EVENT_STAGE_ACHIEVE_REWARD, EVENT_STAGE_ACHIEVE_REWARD)
    long gdid = 0; // the ladder's step
};

} // namespace game
