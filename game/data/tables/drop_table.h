// A reward box, and what is in it.
#pragma once
#include <string>
#include <vector>

namespace game {

struct DropListItem {
    long Index = 0, box_id = 0;
    long product_type = 0; // a REWARD_TYPE
    long product_id = 0, product_count = 0;
};

struct DropTable {
    long Index = 0;
    std::string Name_ID, Script_ID; // string keys
    long Resource_ID = 0, Thumbnail_ID = 0;
    long LinkCard_ID = 0;
    std::vector<DropListItem> Item_List;
};

} // namespace game
