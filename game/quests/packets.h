// Achievements, quests, challenges and the main quest.
#pragma once
#include "game/mainpage/main_page_records.h"
#include "game/net/packet/request.h"
#include "game/quests/achieve_db.h"

namespace game {

// Carries one summary per category, whereas SC_ACHIEVE_LIST carries the single records of one
// category.
struct SC_ACHIEVE_TOP {
    ANSWER(SC_ACHIEVE_TOP, STR_RESP_ACHIEVE)
    std::vector<ACHIEVETOP> top;
};

// Answers CS_ACHIEVE_LIST, which picks the category by `cate`.
struct SC_ACHIEVE_LIST {
    ANSWER(SC_ACHIEVE_LIST, STR_RESP_ACHIEVE)
    std::vector<ACHIEVEDB> list;
};

struct SC_ACHIEVE_REWARD {
    ANSWER(SC_ACHIEVE_REWARD, STR_RESP_ACHIEVE)
    ACHIEVEDB result;
};

// Unlike its neighbours, this answer is a plain record that names its own place, "dquest/list".
struct SC_QUEST_LIST {
    RECORD(SC_QUEST_LIST)
    static constexpr const char* Place = "dquest/list";
    std::vector<ACHIEVEDB> daily;
};

struct SC_QUEST_REWARD {
    ANSWER(SC_QUEST_REWARD, STR_RESP_QUEST)
    ACHIEVEDB result;
};

struct SC_CHALLENGE_LIST {
    ANSWER(SC_CHALLENGE_LIST, STR_RESP_ACHIEVE)
    std::vector<ACHIEVEDB> list;
};

// `cur` is optional, so a reader must check that there is a quest before using it.
struct SC_MAINQUEST_INFO {
    ANSWER(SC_MAINQUEST_INFO, STR_RESP_MAINQUEST)
    std::optional<MainQuestCurrntInfo> cur;
};

// Brings a current quest along with the claim's result. It may be empty here too.
struct SC_MAINQUEST_REWARD {
    ANSWER(SC_MAINQUEST_REWARD, STR_RESP_MAINQUEST)
    std::optional<MainQuestCurrntInfo> cur;
    int badge = 0;
};

struct CS_ACHIEVE_LIST : CS_BaseSendData2 {
    PACKET(CS_ACHIEVE_LIST, ACHIEVE_LIST, SC_ACHIEVE_LIST)
    int cate = 0;
};

struct CS_ACHIEVE_REWARD : CS_BaseSendData2 {
    PACKET(CS_ACHIEVE_REWARD, ACHIEVE_REWARD, SC_ACHIEVE_REWARD)
    long idx = 0;
};

struct CS_QUEST_LIST : CS_BaseSendData2 {
    PACKET(CS_QUEST_LIST, QUEST_LIST, SC_QUEST_LIST)
};

// `idx` is the record's own number, which QuestInfo keeps as UniqueID. It is not the table id,
// gdid.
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

// Names the quest by its gdid, unlike the achievement and daily quest claims, which send an idx.
struct CS_MAINQUEST_REWARD : CS_BaseSendData2 {
    PACKET(CS_MAINQUEST_REWARD, MAINQUEST_REWARD, SC_MAINQUEST_REWARD)
    long gdid = 0;
};

} // namespace game
