// What the player owns. The client never adds or subtracts: each record of the server holds the count after the change.
#pragma once
#include "game/common/singleton.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/player/items/item.h"
#include <map>
#include <unordered_map>

namespace game {

class CMemberCardItem;
struct CARDDB;
struct COSTUMEDB;

class CInventoryManager : public Singleton<CInventoryManager, Forgets::AtRestart> {
  public:
    using Items = std::vector<Ref<CItem>>;

    // These apply the server's records. Records of unknown things and damaged records change nothing.
    static void SetInvenItems(const std::vector<ITEMDB>& records);
    static void SetInvenItems(const std::vector<COSTUMEDB>& records);
    static void SetInvenItems(const std::vector<CARDDB>& records);
    static void SetNormalInvenItem(const ITEMDB& record);
    // Adds the cosmetic unless it is owned. It never removes one.
    static void SetCostumeInvenItem(const COSTUMEDB& record);
    static void SetMemberCardInvenItem(const CARDDB& record);
    // Adds all backgrounds, which every player has.
    static void SetCostumeBGItem();
    // Marks the owned cosmetic as seen.
    static void SetCostumeInvenReddotValue(long item);

    static Items GetInventoryItems(ITEM_TYPE type);
    // These return the first owned thing with this id, or null if the player has none.
    static Ref<CItem> GetItem(ITEM_TYPE type, long item);
    static Ref<CMemberCardItem> GetMemberCard(long card);
    // The categories are type and subtype (0 for any) of normal items, type and member of cosmetics, and the member of cards.
    static Items GetItems(ITEM_TYPE type, int mainCategory, int subCategory);
    // Returns how many the player owns of an item, or for item 0 of all items in the categories.
    static int GetItemStackCount(ITEM_TYPE type, long item, int mainCategory = 0, int subCategory = 0);
    static bool IsHaveMemberCardItem(long card);
    static std::vector<long> GetMemberCardResIDs();
    // Returns how many copies of the card the photo album holds, or for album 0 all albums.
    static int GetMemberCardLockCount(long album, long card);

    // These ask the server for the lists, and throw PacketException if it refuses. The answer counts even if the caller has ended.
    static Async<> SendPacket_GetMCardList(int read);
    // Asks only if the player has no cards yet, or unseen ones.
    static Async<> SendPacket_ReadMCard(int read);
    static Async<> ReqCosmeticInvenList();

    // Tells the id of a card that the player did not own before.
    Event<long> CardGained;
    // The server withholds these cards from every list.
    std::vector<long> HideCardList;

    // Whether the lobby has loaded all lists since the game started.
    bool isInvenUpdate = false;
    // Forgets everything.
    void OnRestart();

  private:
    // Returns null if the player does not own this very thing.
    static CItem* Owned(ITEM_TYPE type, long uniqueId);
    // Returns null, and adds nothing, if no table knows the item id.
    static CItem* Add(ITEM_TYPE type, long uniqueId, long itemId, std::unique_ptr<CItem> item);
    static void Remove(ITEM_TYPE type, long uniqueId);
    static void AddCosmetic(long uniqueId, long itemId, int read);
    template <class F> static Items Select(ITEM_TYPE type, F belongs);
    std::map<ITEM_TYPE, std::vector<std::unique_ptr<CItem>>> InvenItems;
    // An index by item id, because the card lists look up every card.
    std::map<ITEM_TYPE, std::unordered_map<long, CItem*>> firstOfKind;
};

} // namespace game
