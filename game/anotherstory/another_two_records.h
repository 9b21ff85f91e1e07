// The server's play log of one mission of the second another-story.
#pragma once
#include "game/missions/mission_play_log.h"

namespace game {

struct AnotherTwoMissionPlayLog : MissionPlayLog {
    RECORD(AnotherTwoMissionPlayLog)
    float percent = 0, percent_cur = 0; // achievement rates: the best, and this play's
};

} // namespace game
