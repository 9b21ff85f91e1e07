// The things that the player owns. They belong to the inventory; others hold a Ref.
#pragma once
#include "engine/core/ref.h"
#include "game/common/records/item_db.h"
#include <memory>

namespace game {

class CItemAttr;
class CNormalItemAttr;
class CCometicItemAttr;

class CItem : public RefTarget {
  public:
    // Returns null if the item is of another kind.
    template <class T> Ref<T> Casting() { return dynamic_cast<T*>(this); }

    void SetItemStatus(const ITEMDB& record) { ItemCount = record.cnt.value_or(0); }

    long GetUniqueID() const { return UniqueID; }

    // These return the attribute's id and picture, or 0 without an attribute.
    long GetItemID() const;
    long GetItemResID() const;

    // The id of this very thing. The backgrounds that every player has count down from -1.
    long UniqueID = 0;
    int ItemCount = 0;
    std::shared_ptr<CItemAttr> ItemAttr;
};

class CNormalItem : public CItem {
  public:
    // Returns null without an attribute.
    std::shared_ptr<CNormalItemAttr> GetNormalItemAttr() const;
    // Marks a bonus in a list of rewards. No owned item has the mark.
    bool isBonus = false;
};

class CCosmeticItem : public CItem {
  public:
    // Returns null without an attribute.
    std::shared_ptr<CCometicItemAttr> GetCCometicItemAttr() const;
};

} // namespace game
