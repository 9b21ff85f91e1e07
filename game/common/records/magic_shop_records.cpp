/*
 * Describes the magic shop's stock record, member by member, by name.
 */
#include "game/common/records/magic_shop_records.h"

namespace game {

FIELDS(MagicShopServerData, btid, gdid, price, discount, remain_cnt, max_cnt);

} // namespace game
