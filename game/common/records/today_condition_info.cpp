/*
 * Describes today's condition; its member, state and effect share one slot record, which is
 * described separately first.
 */
#include "game/common/records/today_condition_info.h"

namespace game {

FIELDS(TodayConditionInfo_SlotInfo, slot_type, effect_type, effect_value, icon);
FIELDS(TodayConditionInfo, gdid, remain_time, member, state, effect, result_image, result_text1, member_text1, member_text2, member_text3,
       effect_text, price_type, price_value, reset_cnt);

} // namespace game
