// The second season's chapters.
#pragma once
#include "game/story/missions/packets.h"
#include "game/story/season/another_two_records.h"

namespace game {

struct SC_ANOTHERTWO_CHAPTER_PLAYDATA {
    ANSWER(SC_ANOTHERTWO_CHAPTER_PLAYDATA, STR_RESP_MS_MISSION_RESULT)
    std::optional<CHAPTER_REWARD> cur;
    std::vector<AnotherTwoMissionPlayLog> list;
    // Like `cur`, this may hold no value, so test it before reading it.
    std::optional<StageLock> timelock;
    // Stays 0 unless it is filled in.
    long reset_time = 0;
};

} // namespace game
