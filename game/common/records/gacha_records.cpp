/*
 * Lists the members by which each gacha record is described; a member left out here is missing
 * from its description.
 */
#include "game/common/records/gacha_records.h"

namespace game {

FIELDS(GachaReward, gold, gem, ap, items, costums);
FIELDS(GachaBoardSelection, position, rw_t, rw_i, rw_cnt, real);
FIELDS(GachaBoardRate, r, t, i, c, lc, tc, sub);
FIELDS(GachaBoardData, group_id, board_id, evt_idx, started, card_rate, leave_secs, selections_cnt, deal_cards, selections, all_rate,
       select_card);

} // namespace game
