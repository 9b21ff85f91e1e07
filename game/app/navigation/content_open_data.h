// When a content unlocks, and whether the player has seen that it did.
#pragma once
#include "game/common/types/check_types.h"

namespace game {

struct ContentOpenData {
    long Index = 0; // its row in the table "Tutorial"
    CHECK_TYPES ContentsNumber{}; // the content
    CHECK_TYPES ContentsOpenReq{};
    int ContentsLvValue1 = 0, ContentsLvValue2 = 0; // what it requires: a step of the tutorial
    std::string ContentsTitle; // a string key
    bool IsOpen = false; // at the last look
    bool IsShowEffect = false; // shown, or not needed since this login
};

} // namespace game
