// Draws and the gacha board.
#pragma once
#include "game/gacha/board/board_records.h"
#include "game/gacha/gacha_data.h"
#include "game/net/packet/request.h"

namespace game {

struct GachaDataList {
    ANSWER(GachaDataList, STR_RESP_GACHA)
    std::vector<GachaData> list;
};

struct GachaDrawAnswer {
    ANSWER(GachaDrawAnswer, STR_RESP_GACHA)
    // The drawn product's new state.
    std::optional<GachaData> result;
    // An item product lists its rewards here.
    std::vector<GachaReward> rw;
};

struct GachaBoxAnswer {
    ANSWER(GachaBoxAnswer, STR_RESP_GACHA)
    std::vector<GachaTable> gd_list;
};

struct GachaBoardEventList {
    ANSWER(GachaBoardEventList, STR_RESP_GACHA_BOARD)
    std::vector<GachaBoardEvent> list;
};

struct GachaBoardAnswer {
    ANSWER(GachaBoardAnswer, STR_RESP_GACHA_BOARD)
    std::optional<EventBoardInfo> evt;
    std::optional<GachaBoardData> result;
    // The slot that a pick has opened.
    std::optional<GachaBoardSelection> rw;
};

struct CS_GACHA_LIST : CS_BaseSendData2 {
    PACKET(CS_GACHA_LIST, GACHA_LIST, GachaDataList)
    long gdid = 0;
};

struct CS_GACHA_BUY : CS_BaseSendData2 {
    PACKET(CS_GACHA_BUY, GACHA_BUY, GachaDrawAnswer)
    long gdid = 0;
    // The chosen card of a choice box, or 0.
    int gacha_gdid = 0;
    // The product's number of free draws at the press.
    int for_free = 0;
    // This is 1 if an advert has paid for the draw.
    int ad_flag = 0;
    ImpressionId tid;
};

struct CS_GACHA_TUTORIAL_BUY : CS_BaseSendData2 {
    PACKET(CS_GACHA_TUTORIAL_BUY, GACHA_TUTORIAL, GachaDrawAnswer)
};

struct CS_GACHA_SELECT_LIST : CS_BaseSendData2 {
    PACKET(CS_GACHA_SELECT_LIST, GACHA_SELECT_LIST, GachaBoxAnswer)
    long box_id = 0;
};

struct CS_GACHA_BOARD_LIST : CS_BaseSendData2 {
    PACKET(CS_GACHA_BOARD_LIST, GACHA_BOARD_LIST, GachaBoardEventList)
};

// GACHA_BOARD_INFO and GACHA_BOARD_START share this request.
struct CS_GACHA_BOARD : CS_BaseSendData2 {
    RECORD(CS_GACHA_BOARD)
    long evt_idx = 0, board_id = 0, deal_card = 0;
};

struct CS_GACHA_BOARD_PICK : CS_BaseSendData2 {
    PACKET(CS_GACHA_BOARD_PICK, GACHA_BOARD_PICK, GachaBoardAnswer)
    long evt_idx = 0, board_id = 0;
    int pick_no = 0;
};

} // namespace game
