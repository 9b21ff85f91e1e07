/*
 * Lists the fields that travel in the shop's requests and answers; a magic shop list names
 * MagicShopTime as its base, so both times come with it.
 */
#include "game/shop/packets.h"

namespace game {

FIELDS(ShopDataList, shop_list);
FIELDS(SC_SHOP_BUY, result);
FIELDS(MagicShopTime, reset_time, now);
DESCRIBE(MagicShopList, MagicShopTime, FIELD(magic_shop_list));

REQUEST(CS_SHOP_LIST, kind, gdid);
REQUEST(CS_SHOP_BUY, gdid, promote, cnt, btid, for_free, store_type, buy_limit);
REQUEST(CS_SHOP_MAGIC_LIST);
REQUEST(CS_SHOP_MAGIC_OPEN, type);
REQUEST(CS_SHOP_MAGIC_BUY, btid, gdid, cnt);
REQUEST(CS_SHOP_CHARGE_AP);

} // namespace game
