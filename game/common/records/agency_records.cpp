/*
 * Lists the fields by which AgencyStatData is described to the engine.
 */
#include "game/common/records/agency_records.h"

namespace game {

FIELDS(AgencyStatData, kind, exp, exp_max, exp_next, lv, ability, ability_nx_lv);

} // namespace game
