// The book of all cards and styling items.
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

class PictorialBookManager {
  public:
    static void LoadTable();
    static std::shared_ptr<const PictorialBook::CollectionData> GetCollectionData(int category, long id); // 1 cards, 2 costumes; or none
};

} // namespace game
