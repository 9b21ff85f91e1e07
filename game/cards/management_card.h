// What a card action costs and needs, as the server's check tells it.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct CheckPriceMCARD {
    RECORD(CheckPriceMCARD)
    int type = 0; // a CURRENCY_TYPE
    int value = 0, leakage = 0; // the amount, and how much of it the player lacks
};

// A material: how many are needed, and how many the player has.
struct CheckItemsMCARD {
    RECORD(CheckItemsMCARD)
    long gdid = 0;
    int value = 0, storage = 0;
};

// The experience that leads from a level to the next.
struct ChecklvSpecMCARD {
    RECORD(ChecklvSpecMCARD)
    int lv = 0;
    long exp = 0;
};

} // namespace game
