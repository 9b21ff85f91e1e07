// Costumes that belong together.
#pragma once
#include <string>
#include <vector>

namespace game {

struct CItemSet {
    static constexpr int ITEM_SET_PIECE_MAX = 4;
    long Index = 0;
    std::string Name_ID, Script_ID; // string keys
    int MaxPieces = 0;
    std::vector<long> Set_Item_ID_Dic; // its pieces
    long Set_Default_ID = 0;
    int MemberIndex = -1;
};

} // namespace game
