#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"

namespace game {

long CItem::GetItemID() const { return ItemAttr ? ItemAttr->Index : 0; }

long CItem::GetItemResID() const { return ItemAttr ? ItemAttr->ResourceID : 0; }

std::shared_ptr<CNormalItemAttr> CNormalItem::GetNormalItemAttr() const { return std::dynamic_pointer_cast<CNormalItemAttr>(ItemAttr); }

std::shared_ptr<CCometicItemAttr> CCosmeticItem::GetCCometicItemAttr() const {
    return std::dynamic_pointer_cast<CCometicItemAttr>(ItemAttr);
}

} // namespace game
