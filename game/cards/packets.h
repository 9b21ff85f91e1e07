// Member cards.
#pragma once
#include "game/cards/management_card.h"
#include "game/common/records/card_db.h"
#include "game/net/packet/request.h"

namespace game {

struct SC_MANAGEMENT_BREAK_MUILTI {
    ANSWER(SC_MANAGEMENT_BREAK_MUILTI, STR_RESP_MCARD)
    std::vector<CARDDB> list;
};

// What an evolution or a crafting costs, or the experience of each level.
struct SC_MANAGEMENT_CARD {
    RECORD(SC_MANAGEMENT_CARD)
    static constexpr const char* Place = "mcard/check";
    CheckPriceMCARD price;
    std::vector<CheckItemsMCARD> items;
    std::vector<ChecklvSpecMCARD> lv_spec;
};

struct CS_MANAGEMENT_BREAK : CS_BaseSendData2 {
    PACKET(CS_MANAGEMENT_BREAK, CARD_BREAKUP)
    long gdid = 0;
    int cnt = 0;
};

struct CS_MANAGEMENT_BREAKLIST {
    RECORD(CS_MANAGEMENT_BREAKLIST)
    long gdid = 0;
    int cnt = 0;
};

struct CS_MANAGEMENT_BREAK_MUILTI : CS_BaseSendData2 {
    PACKET(CS_MANAGEMENT_BREAK_MUILTI, CARD_BREAKUP_MUILTI, SC_MANAGEMENT_BREAK_MUILTI)
    std::vector<CS_MANAGEMENT_BREAKLIST> list; // sent as one JSON text
};

struct CS_MANAGEMENT_MISSION_REWARD : CS_BaseSendData2 {
    PACKET(CS_MANAGEMENT_MISSION_REWARD, CARD_LVUP_REWARD)
    long gdid = 0;
    int type = 0; // 1: a level reward, 2: a phone reward
    int feel = 0; // the level tier, from 1, or the kind of phone reward
};

struct CS_MANAGEMENT_LVUP_REWARD : CS_BaseSendData2 {
    RECORD(CS_MANAGEMENT_LVUP_REWARD)
    long gdid = 0;
    int feel = 0;
};

// Feeds a card with up to three kinds of experience item.
struct CS_MANAGEMENT_LVUP : CS_BaseSendData2 {
    PACKET(CS_MANAGEMENT_LVUP, CARD_LVUP)
    long gdid = 0;
    long item1_gdid = 0;
    int item1_cnt = 0;
    long item2_gdid = 0;
    int item2_cnt = 0;
    long item3_gdid = 0;
    int item3_cnt = 0;
};

// Crafts or evolves a card, or asks what either costs.
struct CS_MANAGEMENT_CARD : CS_BaseSendData2 {
    RECORD(CS_MANAGEMENT_CARD)
    long gdid = 0; // the recipe to craft, or the card to evolve
};

struct CS_REPRESENT_CARD : CS_BaseSendData2 {
    PACKET(CS_REPRESENT_CARD, CARD_REPRESENT_CHANGE)
    long gdid = 0;
    int type = 0; // the stage whose picture stands for the card: 0 base, 1 first evolution, 2 second
};

} // namespace game
