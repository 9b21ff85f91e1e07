/*
 * Ties each request and record to its fields. CS_AGENCY_TOP has none of its own, and a field added
 * to a struct has to be listed here too.
 */
#include "game/agency/packets.h"

namespace game {

REQUEST(CS_AGENCY_TOP);
REQUEST(CS_AGENCY_FORCE_CHECK, kind);
REQUEST(CS_AGENCY_FORCE, kind, gdid, members);
REQUEST(CS_AGENCY_FINISH, kind, cash_flag);
REQUEST(CS_AGENCY_CANCEL, kind);
REQUEST(CS_AGENCY_SCHEDULE_REFRESH, for_free);
REQUEST(CS_AGENCY_MEMBER_CONDITION_UP, member, item1_gdid, item2_gdid, item3_gdid, item1_cnt, item2_cnt, item3_cnt);
REQUEST(CS_AGENCY_MEMBER_CONDITION, member);

FIELDS(SC_PLAN_ENT, kind, lv, exp, seconds, info, items, kind_sub);
FIELDS(SC_PLAN_DATA, name, exp);

} // namespace game
