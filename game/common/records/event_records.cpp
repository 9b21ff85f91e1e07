/*
 * Describes the event and attendance records field by field, and derives a day's amount and a
 * board's length from their type codes.
 */
#include "game/common/records/event_records.h"

namespace game {

FIELDS(EventStageInfo, id, remain_time);
FIELDS(MissionEventStage::Achieve::RewardList, type, id, cnt);
FIELDS(MissionEventStage::Achieve, gdid, cur, tar, title, name, rewarded, reward);
FIELDS(MissionEventStage, reset_time, remain_time, event_id, money, accum_money, gdid, chapter, stars, bg, base_bg, icon, rule, main_title,
       main_desc, front_color, event_reward, achieve_list);
FIELDS(AttendanceData, ID, day_value, attendance_id, attendance_type, reward_type, reward_sub_type, reward_sub_type_1, reward_value,
       reward_value_1, item_table_id, MemberCard_id, title_string_index);
// EndTime and EndEventTime are left out, since they do not come from the server.
FIELDS(AttendanceMainTopDB, id, cnt, receive, remain_time, remain_day, reward_type, reward_value, info);

// With reward_value 100 and reward_value_1 5, Multiplied gives 500 and Plain gives 5; another sub
// type gives 0.
long AttendanceData::GetRewardRealValue() const {
    constexpr long Plain = 1, Multiplied = 2;
    if (reward_sub_type_1 == Multiplied) return reward_value * reward_value_1;
    return reward_sub_type_1 == Plain ? reward_value_1 : 0;
}

int AttendanceData::GetAttendance_TypeDayValue() const {
    if (attendance_type == TYPE_7) return ShortBoardDays;
    // Returning players share the 28-day length.
    return attendance_type == TYPE_28 || attendance_type == TYPE_RETURN_USER ? LongBoardDays : 0;
}

} // namespace game
