// The entries of the book of all cards and styling items.
#pragma once
#include <memory>
#include <vector>

namespace game {

namespace PictorialBook {

struct CollectionData {
    long ItemIndex = 0;
    bool isActive = false; // the player has it
};

struct MemberCollectData { // a member's set
    std::vector<std::shared_ptr<const CollectionData>> dataList;
};

} // namespace PictorialBook

} // namespace game
