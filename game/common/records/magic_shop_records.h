// MagicShopServerData, the stock behind one door of the magic shop.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct MagicShopServerData {
    RECORD(MagicShopServerData)
    int btid = 0;
    long gdid = 0;
    // The price is in keys and already includes the discount, which is in percent.
    int price = 0, discount = 0;
    int remain_cnt = 0, max_cnt = 0;
};

} // namespace game
