// The server's records of achievements; quests and challenges are told the same way.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct ACHIEVEDB {
    RECORD(ACHIEVEDB)
    long idx = 0;
    int cate = 0, gdid = 0;
    int cur = 0, tar = 0;
    int is_new = 0, rewarded = 0;

    bool IsCompleted() const { return cur == tar; }
};

struct ACHIEVETOP { // a category
    RECORD(ACHIEVETOP)
    int cate = 0, rewarded = 0, completed = 0, is_event = 0;
    std::string title;
    int total = 0;
};

} // namespace game
