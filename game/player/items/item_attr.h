// Describes the things that can be owned. Everybody who shows or counts a thing shares its one attribute, which outlives a reload
// of its table while the player still owns such a thing.
#pragma once
#include "game/common/types/cosmetic_item_type.h"
#include "game/common/types/member_type.h"
#include "game/player/items/item_type.h"

namespace game {

enum class CASH_TYPE;

class CItemAttr {
  public:
    virtual ~CItemAttr() = default;

    // Returns null if the attribute is of another kind.
    template <class T> const T* Casting() const { return dynamic_cast<const T*>(this); }

    // Returns the string key of the description, or the empty text for a card.
    virtual std::string GetItemScript() const { return ""; }

    // The id of this kind of thing.
    long Index = 0;
    MEMBER_TYPE MemberType = MEMBER_TYPE::MEMBER_NONE;
    // A NORMAL_ITEM_TYPE or a COSMETIC_ITEM_TYPE.
    int Type = 0;
    // A NORMAL_ITEM_SUBTYPE.
    int SubType = 0;
    long ResourceID = 0, ThumbnailID = 0;
    // The string key of the name.
    std::string Name_ID;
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
    // Their meaning depends on the type: the experience of a material, the draw that a ticket opens, and so on.
    int Item_Value = 0, Item_Value2 = 0;
    ITEM_RARE_LIMIT Rare = ITEM_RARE_LIMIT::ITEM_RARE_NORMAL;
    CCash CashPrice;
    int StackCount = 0, Sell = 0;
    long SetItemID = 0;
    // The member card of which this item is a piece.
    long LinkCard = 0;
    // The row of the navigation table that lists where the item can be obtained.
    int Navi = 0;
};

class CCometicItemAttr : public CItemAttr {
  public:
    std::string GetItemScript() const override { return Script_ID; }

    std::string Script_ID;
    // The row of the navigation table that lists where the cosmetic can be obtained.
    int Cosmetic_Navi = 0;
    // The set of a sticker or a speech bubble, and 0 for all others.
    long SetId = 0;
    // It is 0 until the player has looked at the cosmetic. It can be kept here, since nobody owns a cosmetic twice.
    int read = 0;
};

} // namespace game
