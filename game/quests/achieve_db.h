// The server's records of achievements; daily quests and challenges use the same progress record.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

// The player's progress towards one goal.
struct ACHIEVEDB {
    RECORD(ACHIEVEDB)
    long idx = 0;
    int cate = 0, gdid = 0;
    int cur = 0, tar = 0;
    int is_new = 0, rewarded = 0;

    bool IsCompleted() const { return cur == tar; }

    bool IsRewarded() const { return rewarded == 1; }

    // Returns the completion in whole percent, rounded up.
    int GetProgress() const;
};

// The summary of one category.
struct ACHIEVETOP {
    RECORD(ACHIEVETOP)
    int cate = 0, rewarded = 0, completed = 0, is_event = 0;
    std::string title;
    int total = 0;

    bool IsEvent() const { return is_event == 1; }
};

// The protocol names this record under "bonus"; no answer is read into it.
struct BONUSDB {
    RECORD(BONUSDB)
    int gdid = 0, completed = 0, rewarded = 0;
};

} // namespace game
