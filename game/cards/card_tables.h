// The rows of the five card tables.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/sys_defines.h"
#include "game/player/items/member_card_attr.h"
#include <array>

namespace game {

// What a card's abilities gain with each level.
struct tMemberCardIncreaseData {
    RECORD(tMemberCardIncreaseData)
    long Index = 0;
    OrderedMap<MEMBER_ABILITY_TYPE, int> DicAbility;
    int SpecRefer = 0;
};

// The experience that a card of one grade needs at a level to reach the next.
struct tCardLVUP {
    RECORD(tCardLVUP)
    long Index = 0;
    int LvUpIndex = 0; // the grade
    int LV = 0;
    long Exp = 0;
    int Price = 0, Price_vol = 0; // the table has no such columns
};

// A crafting recipe. The price that the player sees comes from the server.
struct tCardMaking {
    RECORD(tCardMaking)
    long Index = 0;
    long CardIndex = 0;
    long Piece = 0;
    int Piece_vol = 0;
    int Pay = 0, Pay_vol = 0;
};

// What one exchanged copy of a card yields. An empty slot is item 0.
struct tCardBreak {
    RECORD(tCardBreak)
    long Index = 0;
    long CardIndex = 0;
    std::array<long, CSysDefines::MAX_CARD_BREAK_GET_ITEM> Items{};
    std::array<int, CSysDefines::MAX_CARD_BREAK_GET_ITEM> Items_vol{};
};

// An evolution recipe. The price that the player sees comes from the server.
struct tCardEvolution {
    RECORD(tCardEvolution)
    long Index = 0;
    int PriceType = 0, Price_vol = 0;
    std::array<long, CSysDefines::MAX_CARD_EVOLUTION_USE_ITEM> Items{};
    std::array<int, CSysDefines::MAX_CARD_EVOLUTION_USE_ITEM> Items_vol{};
};

} // namespace game
