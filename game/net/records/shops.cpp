/*
 * Lists the members of the gacha and shop requests in the order in which they go out.
 */
#include "game/net/records/shops.h"

namespace game {

REQUEST(CS_GACHA_LIST, gdid);
REQUEST(CS_GACHA_BUY, gdid, gacha_gdid, for_free, ad_flag, tid);
REQUEST(CS_GACHA_TUTORIAL_BUY);
REQUEST(CS_GACHA_SELECT_LIST, box_id);
REQUEST(CS_GACHA_BOARD_LIST);
REQUEST(CS_GACHA_BOARD, evt_idx, board_id, deal_card);
// The body holds evt_idx, board_id and pick_no, then uid, n and token.
REQUEST(CS_GACHA_BOARD_PICK, evt_idx, board_id, pick_no);

REQUEST(CS_SHOP_LIST, kind, gdid);
REQUEST(CS_SHOP_BUY, gdid, promote, cnt, btid, for_free, store_type, buy_limit);
// The base's members alone make up this body.
REQUEST(CS_SHOP_MAGIC_LIST);
REQUEST(CS_SHOP_MAGIC_OPEN, type);
REQUEST(CS_SHOP_MAGIC_BUY, btid, gdid, cnt);
REQUEST(CS_SHOP_CHARGE_AP);

} // namespace game
