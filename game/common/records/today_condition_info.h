// The server's record of today's condition: a member, an ability, and the bonus that the ability gets.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

// The result of one reel.
struct TodayConditionInfo_SlotInfo {
    RECORD(TodayConditionInfo_SlotInfo)
    int slot_type = 0, effect_type = 0, effect_value = 0;
    long icon = 0;
};

struct TodayConditionInfo {
    RECORD(TodayConditionInfo)
    // A condition is active if this is above 0.
    long gdid = 0;
    long remain_time = 0;
    TodayConditionInfo_SlotInfo member, state, effect;
    long result_image = 0;
    std::string result_text1, member_text1, member_text2, member_text3, effect_text;
    int price_type = 0;
    long price_value = 0;
    int reset_cnt = 0;
};

} // namespace game
