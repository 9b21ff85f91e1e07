/*
 * Lists the record fields of an event and its boards.
 */
#include "game/gacha/board/board_records.h"
#include "engine/core/describe.h"

namespace game {

FIELDS(EventBoardInfo, evt_idx, leaves, icon_id, str_id);
FIELDS(GachaBoardEvent, evt, list);

} // namespace game
