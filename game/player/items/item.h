// Something that the player owns. It belongs to the inventory; others hold a Ref.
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
    template <class T> Ref<T> Casting() { return dynamic_cast<T*>(this); } // none: it is something else

    void SetItemStatus(const ITEMDB& record) { ItemCount = record.cnt.value_or(0); }

    long GetUniqueID() const { return UniqueID; }

    long GetItemID() const; // what it is; without an attribute 0, here and below
    long GetItemResID() const; // its picture

    long UniqueID = 0; // its own; the backgrounds that everybody has count down from -1
    int ItemCount = 0;
    std::shared_ptr<CItemAttr> ItemAttr; // what it is; shared by all of its kind
};

class CNormalItem : public CItem {
  public:
    std::shared_ptr<CNormalItemAttr> GetNormalItemAttr() const; // none: it is something else
    bool isBonus = false; // in a list of rewards: given on top
};

class CCosmeticItem : public CItem {
  public:
    std::shared_ptr<CCometicItemAttr> GetCCometicItemAttr() const;
};

} // namespace game
