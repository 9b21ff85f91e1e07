// A set of cosmetics that the collection book shows together.
#pragma once
#include <string>
#include <vector>

namespace game {

struct CItemSet {
    static constexpr int ITEM_SET_PIECE_MAX = 4;
    long Index = 0;
    // The string keys of the name and the description.
    std::string Name_ID, Script_ID;
    int MaxPieces = 0;
    // The ids of the pieces, in the order of their columns.
    std::vector<long> Set_Item_ID_Dic;
    long Set_Default_ID = 0;
    int MemberIndex = -1;
};

} // namespace game
