// A reward box, and what is in it.
#pragma once
#include "engine/core/component.h"
#include <string>
#include <vector>

namespace game {

struct DropListItem {
    RECORD(DropListItem)
    long Index = 0, box_id = 0;
    // The REWARD_TYPE of the product.
    long product_type = 0;
    long product_id = 0, product_count = 0;
};

struct DropTable {
    RECORD(DropTable)
    long Index = 0;
    // The string keys of the name and the description.
    std::string Name_ID, Script_ID;
    long Resource_ID = 0, Thumbnail_ID = 0;
    long LinkCard_ID = 0;
    std::vector<DropListItem> Item_List;
};

} // namespace game
