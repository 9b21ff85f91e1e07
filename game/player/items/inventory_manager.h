// What the player owns. Nothing is counted here: the server's records tell how many there are after each change.
#pragma once
#include "engine/core/stage.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/player/items/item.h"
#include <map>
#include <unordered_map>

namespace game {

class CMemberCardItem;
struct CARDDB;
struct COSTUMEDB;

class CInventoryManager : public Singleton<CInventoryManager> {
  public:
    using Items = std::vector<Ref<CItem>>;

    // Records of things that no table knows, or without a number of their own, are left out.
    static void SetInvenItems(const std::vector<ITEMDB>& records);
    static void SetInvenItems(const std::vector<COSTUMEDB>& records);
    static void SetInvenItems(const std::vector<CARDDB>& records);
    static void SetNormalInvenItem(const ITEMDB& record);
    static void SetCostumeInvenItem(const COSTUMEDB& record); // only ever adds one
    static void SetMemberCardInvenItem(const CARDDB& record);
    static void SetCostumeBGItem(); // everybody has all the backgrounds
    static void SetCostumeInvenReddotValue(long item); // the player has seen it

    static Items GetInventoryItems(ITEM_TYPE type);
    static Ref<CItem> GetItem(ITEM_TYPE type, long item); // the first of its kind; none: the player has none
    static Ref<CMemberCardItem> GetMemberCard(long card);
    // Of normal items by type and subtype (0: any), of cosmetics by type and member, of cards by member.
    static Items GetItems(ITEM_TYPE type, int mainCategory, int subCategory);
    static int GetItemStackCount(ITEM_TYPE type, long item, int mainCategory = 0, int subCategory = 0); // item 0: of all in the categories
    static bool IsHaveMemberCardItem(long card);
    static std::vector<long> GetMemberCardResIDs();
    static int GetMemberCardLockCount(long album, long card); // album 0: in all of them

    static Async<> SendPacket_GetMCardList(int read); // throws PacketException
    static Async<> SendPacket_ReadMCard(int read); // the same, when the player has no cards yet, or unseen ones
    static Async<> ReqCosmeticInvenList(); // throws PacketException

    bool isInvenUpdate = false; // the lobby has loaded everything once
    void Clear(); // the game starts anew

  private:
    // Both are defined in wiring/player.cpp.
    static void OnCardGained(MEMBER_TYPE member, long card);
    static void OnHiddenCardsListed(const std::vector<long>& cards);

    static CItem* Owned(ITEM_TYPE type, long number); // by their own numbers; none: nullptr
    static CItem* Add(ITEM_TYPE type, long number, long id, std::unique_ptr<CItem> item); // nullptr: no table knows what it is
    static void Remove(ITEM_TYPE type, long number);
    static void AddCosmetic(long number, long id, int read);
    template <class F> static Items Select(ITEM_TYPE type, F belongs);
    std::map<ITEM_TYPE, std::vector<std::unique_ptr<CItem>>> InvenItems;
    std::map<ITEM_TYPE, std::unordered_map<long, CItem*>> firstOfKind; // by item id: the card lists look up every card
};

} // namespace game
