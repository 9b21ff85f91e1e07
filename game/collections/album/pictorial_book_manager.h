// The book of all cards and styling items.
#pragma once
#include "game/common/records/pictorial_book_records.h"
#include <memory>
#include <vector>

namespace game {

class PictorialBookManager {
  public:
    static void LoadTable();
    static std::shared_ptr<const PictorialBook::CollectionData> GetCollectionData(int category, long id); // 1 cards, 2 costumes; or none
};

} // namespace game
