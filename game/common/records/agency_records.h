// AgencyStatData, the server's record of an agency stat, which comes with the player's record.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class AgencyStatType { STAT_1 = 1, STAT_2, STAT_3, STAT_4 };

struct AgencyStatData {
    RECORD(AgencyStatData)
    AgencyStatType kind{};
    // The experience gained within the level, and that of the whole level.
    long exp = 0, exp_max = 0;
    long exp_next = 0, lv = 0, ability = 0, ability_nx_lv = 0;
};

} // namespace game
