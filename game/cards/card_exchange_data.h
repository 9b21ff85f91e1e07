// A card, and how many of its copies the player has chosen to exchange.
#pragma once
#include "game/player/items/member_card_item.h"
#include <map>

namespace game {

struct CardExchangeData {
    int _Cnt = 0;
    Ref<CMemberCardItem> CardData;
};

// By card id.
using ExchangeSelection = std::map<long, CardExchangeData>;

} // namespace game
