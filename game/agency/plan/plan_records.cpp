/*
 * Lists the value names of PlanPartType and the fields of the three department records for the
 * engine's description macros.
 */
#include "game/agency/plan/plan_records.h"

namespace game {

NAMES(PlanPartType, NONE, PART_1, PART_2, PART_3, PART_4);
FIELDS(PlanPartData, kind, exp, exp_max, exp_next, lv, title, ability, ability_nx_lv, first_ts, last, finish);
FIELDS(PlanPartData_SUB, kind, dialog_id, title_id, image_id, finished);
FIELDS(PlanPartStudyItem, item_id, item_cnt, cost_tp, cost, seconds, get_exp, kind_sub);

} // namespace game
