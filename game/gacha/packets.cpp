/*
 * Names the fields that each gacha answer and request carries; the tutorial draw and the board
 * list are requests without fields of their own.
 */
#include "game/gacha/packets.h"

namespace game {

FIELDS(GachaDataList, list);
FIELDS(GachaDrawAnswer, result, rw);
FIELDS(GachaBoxAnswer, gd_list);
FIELDS(GachaBoardEventList, list);
FIELDS(GachaBoardAnswer, evt, result, rw);

REQUEST(CS_GACHA_LIST, gdid);
REQUEST(CS_GACHA_BUY, gdid, gacha_gdid, for_free, ad_flag, tid);
REQUEST(CS_GACHA_TUTORIAL_BUY);
REQUEST(CS_GACHA_SELECT_LIST, box_id);
REQUEST(CS_GACHA_BOARD_LIST);
REQUEST(CS_GACHA_BOARD, evt_idx, board_id, deal_card);
REQUEST(CS_GACHA_BOARD_PICK, evt_idx, board_id, pick_no);

} // namespace game
