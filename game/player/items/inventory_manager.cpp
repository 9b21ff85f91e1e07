#include "game/player/items/inventory_manager.h"
#include "game/net/packet/send.h"
#include "game/net/records/inventory.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_item.h"
#include <algorithm>

namespace game {

CItem* CInventoryManager::Owned(ITEM_TYPE type, long uniqueId) {
    auto& items = Instance().InvenItems[type];
    auto owned = std::ranges::find(items, uniqueId, [](const auto& item) { return item->UniqueID; });
    return owned == items.end() ? nullptr : owned->get();
}

void CInventoryManager::Remove(ITEM_TYPE type, long uniqueId) {
    auto& items = Instance().InvenItems[type];
    if (std::erase_if(items, [=](const auto& item) { return item->UniqueID == uniqueId; }) == 0) return;
    auto& index = Instance().firstOfKind[type];
    index.clear();
    for (const auto& item : items) index.try_emplace(item->GetItemID(), item.get());
}

CItem* CInventoryManager::Add(ITEM_TYPE type, long uniqueId, long itemId, std::unique_ptr<CItem> item) {
    item->ItemAttr = CItemManager::GetItemInfo(type, itemId);
    if (!item->ItemAttr) return nullptr;
    item->UniqueID = uniqueId;
    Instance().firstOfKind[type].try_emplace(item->GetItemID(), item.get());
    return Instance().InvenItems[type].emplace_back(std::move(item)).get();
}

void CInventoryManager::SetNormalInvenItem(const ITEMDB& record) {
    if (!record.HasIndex() || !record.cnt) return;
    if (*record.cnt < 1) return Remove(ITEM_TYPE::NORMAL_ITEM, record.Index());
    CItem* item = Owned(ITEM_TYPE::NORMAL_ITEM, record.Index());
    if (!item) item = Add(ITEM_TYPE::NORMAL_ITEM, record.Index(), record.gdid, std::make_unique<CNormalItem>());
    if (item) item->SetItemStatus(record);
}

void CInventoryManager::SetMemberCardInvenItem(const CARDDB& record) {
    if (!record.HasIndex() || !record.cnt) return;
    if (*record.cnt < 1) return Remove(ITEM_TYPE::MEMBER_CARD, record.Index());
    if (CItem* card = Owned(ITEM_TYPE::MEMBER_CARD, record.Index())) return static_cast<CMemberCardItem*>(card)->SetCardItem(record);
    if (Add(ITEM_TYPE::MEMBER_CARD, record.Index(), record.gdid, std::make_unique<CMemberCardItem>(record)))
        Instance().CardGained(record.gdid);
}

void CInventoryManager::SetCostumeInvenItem(const COSTUMEDB& record) {
    if (record.HasIndex()) AddCosmetic(record.Index(), record.gdid, record.read);
}

void CInventoryManager::SetCostumeBGItem() {
    long uniqueId = 0;
    for (const auto& background : CItemManager::GetCosmeticDataDic()) {
        if (background->Type != int(COSMETIC_ITEM_TYPE::COSMETIC_BG)) continue;
        background->read = 1; // Nobody has to discover what everybody has.
        AddCosmetic(--uniqueId, background->Index, background->read);
    }
}

void CInventoryManager::AddCosmetic(long uniqueId, long itemId, int read) {
    if (Owned(ITEM_TYPE::COSMETIC, uniqueId)) return;
    CItem* item = Add(ITEM_TYPE::COSMETIC, uniqueId, itemId, std::make_unique<CCosmeticItem>());
    if (!item) return;
    item->ItemCount = 1;
    static_cast<CCometicItemAttr&>(*item->ItemAttr).read = read;
}

void CInventoryManager::SetCostumeInvenReddotValue(long id) {
    if (Ref<CItem> item = GetItem(ITEM_TYPE::COSMETIC, id)) static_cast<CCometicItemAttr&>(*item->ItemAttr).read = 1;
}

void CInventoryManager::SetInvenItems(const std::vector<ITEMDB>& records) { std::ranges::for_each(records, SetNormalInvenItem); }

void CInventoryManager::SetInvenItems(const std::vector<COSTUMEDB>& records) { std::ranges::for_each(records, SetCostumeInvenItem); }

void CInventoryManager::SetInvenItems(const std::vector<CARDDB>& records) { std::ranges::for_each(records, SetMemberCardInvenItem); }

void CInventoryManager::OnRestart() {
    InvenItems.clear();
    firstOfKind.clear();
    HideCardList.clear();
    isInvenUpdate = false;
}

template <class F> CInventoryManager::Items CInventoryManager::Select(ITEM_TYPE type, F belongs) {
    Items chosen;
    for (const auto& item : Instance().InvenItems[type])
        if (belongs(*item)) chosen.push_back(item.get());
    return chosen;
}

CInventoryManager::Items CInventoryManager::GetInventoryItems(ITEM_TYPE type) {
    return Select(type, [](const CItem&) { return true; });
}

Ref<CItem> CInventoryManager::GetItem(ITEM_TYPE type, long id) {
    const auto& index = Instance().firstOfKind[type];
    auto found = index.find(id);
    return found == index.end() ? nullptr : found->second;
}

Ref<CMemberCardItem> CInventoryManager::GetMemberCard(long id) {
    return static_cast<CMemberCardItem*>(GetItem(ITEM_TYPE::MEMBER_CARD, id).Get());
}

CInventoryManager::Items CInventoryManager::GetItems(ITEM_TYPE type, int mainCategory, int subCategory) {
    return Select(type, [=](const CItem& item) {
        const CItemAttr& attr = *item.ItemAttr;
        switch (type) {
            case ITEM_TYPE::NORMAL_ITEM: return attr.Type == mainCategory && (subCategory < 1 || attr.SubType == subCategory);
            case ITEM_TYPE::COSMETIC: return attr.Type == mainCategory && int(attr.MemberType) == subCategory;
            default: return int(attr.MemberType) == mainCategory;
        }
    });
}

int CInventoryManager::GetItemStackCount(ITEM_TYPE type, long id, int mainCategory, int subCategory) {
    if (id >= 1) {
        Ref<CItem> item = GetItem(type, id);
        return item ? item->ItemCount : 0;
    }
    int count = 0;
    for (Ref<CItem> item : GetItems(type, mainCategory, subCategory)) count += item->ItemCount;
    return count;
}

bool CInventoryManager::IsHaveMemberCardItem(long card) { return GetItemStackCount(ITEM_TYPE::MEMBER_CARD, card) > 0; }

std::vector<long> CInventoryManager::GetMemberCardResIDs() {
    std::vector<long> resources;
    for (const auto& card : Instance().InvenItems[ITEM_TYPE::MEMBER_CARD]) resources.push_back(card->GetItemResID());
    return resources;
}

int CInventoryManager::GetMemberCardLockCount(long album, long id) {
    Ref<CMemberCardItem> card = GetMemberCard(id);
    if (!card) return 0;
    int count = 0;
    for (const CARDLOCK& lock : card->album_lock)
        if (album <= 0 || lock.gdid == album) count += lock.cnt;
    return count;
}

Async<> CInventoryManager::SendPacket_GetMCardList(int read) {
    co_await Outlive();
    CS_MCARD_LIST request{.read = read};
    auto answer = co_await Send(request);
    if (!answer) co_return; // The answer has no lists.
    SetInvenItems(answer->list);
    SetInvenItems(answer->ghost);
    Instance().HideCardList = answer->no_show_list;
}

Async<> CInventoryManager::SendPacket_ReadMCard(int read) {
    auto isSeen = [](const auto& card) { return static_cast<const CMemberCardItem&>(*card).Read != 0; };
    const auto& cards = Instance().InvenItems[ITEM_TYPE::MEMBER_CARD];
    if (!cards.empty() && std::ranges::all_of(cards, isSeen)) return {};
    return SendPacket_GetMCardList(read);
}

Async<> CInventoryManager::ReqCosmeticInvenList() {
    co_await Outlive();
    CS_COSTUME request;
    if (auto answer = co_await Send(request)) SetInvenItems(answer->cos_list);
}

} // namespace game
