// What a thing that can be owned is. There is one attribute of each kind of thing, shared by all who show or count it:
// it outlives its table where somebody still owns such a thing.
#pragma once
#include "game/common/types/cosmetic_item_type.h"
#include "game/common/types/member_type.h"
#include "game/player/items/item_type.h"

namespace game {

enum class CASH_TYPE;

class CItemAttr {
  public:
    virtual ~CItemAttr() = default;

    template <class T> const T* Casting() const { return dynamic_cast<const T*>(this); } // nullptr: it is something else

    virtual std::string GetItemScript() const { return ""; } // the key of its description; cards have none

    long Index = 0; // what it is known by
    MEMBER_TYPE MemberType = MEMBER_TYPE::MEMBER_NONE; // whose it is
    int Type = 0; // a NORMAL_ITEM_TYPE or a COSMETIC_ITEM_TYPE
    int SubType = 0; // a NORMAL_ITEM_SUBTYPE
    long ResourceID = 0, ThumbnailID = 0; // its pictures
    std::string Name_ID; // a string key
};

struct CCash {
    CASH_TYPE Type{};
    int Price = 0;
};

class CNormalItemAttr : public CItemAttr {
  public:
    std::string GetItemScript() const override { return Script_ID; }

    bool IsCashItem() const { return int(CashPrice.Type) != 0; }

    bool IsStarPowder() const { return Type == int(NORMAL_ITEM_TYPE::MATERIAL) && SubType == M_STAR_POWDER; }

    std::string Script_ID;
    int Item_Value = 0, Item_Value2 = 0; // what they say depends on its kind
    ITEM_RARE_LIMIT Rare = ITEM_RARE_LIMIT::ITEM_RARE_NORMAL;
    CCash CashPrice;
    int StackCount = 0, Sell = 0;
    long SetItemID = 0;
    long LinkCard = 0; // the member card of which it is a piece
    int Navi = 0; // where it can be had: a row of the navigation table
};

class CCometicItemAttr : public CItemAttr {
  public:
    std::string GetItemScript() const override { return Script_ID; }

    std::string Script_ID;
    int Cosmetic_Navi = 0; // where it can be had
    long SetId = 0; // of stickers and speech bubbles
    int read = 0; // 0: the player has not seen his own yet. He owns one at most, so it stands here
};

} // namespace game
