// What a card action costs and needs, as the server's check tells it.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct CheckPriceMCARD {
    RECORD(CheckPriceMCARD)
    int type = 0; // a CURRENCY_TYPE
    int value = 0, leakage = 0;
};

struct CheckItemsMCARD {
    RECORD(CheckItemsMCARD)
    long gdid = 0;
    int value = 0, storage = 0;
};

struct ChecklvSpecMCARD { // what a level takes to reach the next one
    RECORD(ChecklvSpecMCARD)
    int lv = 0;
    long exp = 0;
};

} // namespace game
