/*
 * Lists the fields of the card requests and answers. CS_MANAGEMENT_BREAKLIST has FIELDS instead of
 * REQUEST, as it is an entry in another request's list.
 */
#include "game/cards/packets.h"

namespace game {

FIELDS(SC_MANAGEMENT_BREAK_MUILTI, list);
FIELDS(SC_MANAGEMENT_CARD, price, items, lv_spec);

REQUEST(CS_MANAGEMENT_BREAK, gdid, cnt);
FIELDS(CS_MANAGEMENT_BREAKLIST, gdid, cnt);
REQUEST(CS_MANAGEMENT_BREAK_MUILTI, list);
REQUEST(CS_MANAGEMENT_MISSION_REWARD, gdid, type, feel);
REQUEST(CS_MANAGEMENT_LVUP_REWARD, gdid, feel);
REQUEST(CS_MANAGEMENT_LVUP, gdid, item1_gdid, item1_cnt, item2_gdid, item2_cnt, item3_gdid, item3_cnt);
REQUEST(CS_MANAGEMENT_CARD, gdid);
REQUEST(CS_REPRESENT_CARD, gdid, type);

} // namespace game
