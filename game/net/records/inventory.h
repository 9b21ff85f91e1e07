// The lists of the cards and costumes that the player owns.
#pragma once
#include "game/common/records/card_db.h"
#include "game/common/records/item_db.h"
#include "game/net/packet/request.h"

namespace game {

struct SC_MCARD_LIST {
    ANSWER(SC_MCARD_LIST, STR_RESP_MCARD)
    std::vector<CARDDB> list, ghost;
    std::vector<long> no_show_list;
};

struct CS_MCARD_LIST : CS_BaseSendData2 {
    PACKET(CS_MCARD_LIST, CHARCARD_LIST, SC_MCARD_LIST)
    // The member whose items are wanted, or -1 for all.
    int btid = -1;
    int read = 0; // 1: new cards count as seen from now on
};

struct OwnedCostumes {
    ANSWER(OwnedCostumes, STR_RESP_COSTUM)
    std::vector<COSTUMEDB> cos_list;
};

struct CS_COSTUME : CS_BaseSendData2 {
    PACKET(CS_COSTUME, COSTUME_LIST, OwnedCostumes)
    int gdid = 0;
};

} // namespace game
