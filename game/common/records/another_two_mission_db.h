// The server's record of where the player stands in the second another-story.
// Defined in story/season/another_two_records.cpp.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct AnotherTwoData;

struct AnotherTwoMissionDB {
    RECORD(AnotherTwoMissionDB)
    // Returns the row of the current mission, or null if the tables have none.
    std::shared_ptr<const AnotherTwoData> anotherTwoData() const;
    // Makes this mission the current one, not yet played.
    void SetMissionData(std::shared_ptr<const AnotherTwoData> mission);

    long idx = 0, gdid = 0, open = 0, stars = 0, stars_max = 0;
    mutable std::shared_ptr<const AnotherTwoData> cachedMission;
};

} // namespace game
