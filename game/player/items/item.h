// Something that the player owns. It belongs to the inventory; others hold a Ref.
#pragma once
#include "engine/core/thing.h"
#include "game/player/items/item_db.h"
#include <memory>

namespace game {

class CItemAttr;

class CItem : public Thing {
  public:
    void SetItemStatus(const ITEMDB& record) { ItemCount = record.cnt; }
    long UniqueID = 0;
    int ItemCount = 0;
    std::shared_ptr<CItemAttr> ItemAttr; // what it is; shared by all of its kind
};

} // namespace game
