// Draws and the gacha board.
#pragma once
#include "game/net/packet/request.h"

namespace game {

struct CS_GACHA_LIST : CS_BaseSendData2 {
    PACKET(CS_GACHA_LIST, GACHA_LIST)
    long gdid = 0;
};

struct CS_GACHA_BUY : CS_BaseSendData2 {
    PACKET(CS_GACHA_BUY, GACHA_BUY)
    long gdid = 0; // the product
    int gacha_gdid = 0; // its row; none for an advert's draw
    int for_free = 0; // 1: the day's free one
    int ad_flag = 0; // 1: an advert's
    ImpressionId tid;
};

struct CS_GACHA_TUTORIAL_BUY : CS_BaseSendData2 {
    PACKET(CS_GACHA_TUTORIAL_BUY, GACHA_TUTORIAL)
};

struct CS_GACHA_SELECT_LIST : CS_BaseSendData2 {
    PACKET(CS_GACHA_SELECT_LIST, GACHA_SELECT_LIST)
    long box_id = 0;
};

struct CS_GACHA_BOARD_LIST : CS_BaseSendData2 {
    PACKET(CS_GACHA_BOARD_LIST, GACHA_BOARD_LIST)
};

struct CS_GACHA_BOARD : CS_BaseSendData2 { // to start a board, and to look at it
    RECORD(CS_GACHA_BOARD)
    long evt_idx = 0, board_id = 0, deal_card = 0;
};

struct CS_GACHA_BOARD_PICK : CS_BaseSendData2 {
    PACKET(CS_GACHA_BOARD_PICK, GACHA_BOARD_PICK)
    long evt_idx = 0, board_id = 0;
    int pick_no = 0;
};

} // namespace game
