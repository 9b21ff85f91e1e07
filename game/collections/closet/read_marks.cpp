// The marks of styling items that the player has not seen, and the styling collections with their rewards.
#include "game/collections/closet/cosmetic_manager.h"
#include "game/collections/packets.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include <algorithm>

namespace game {
using enum COSMETIC_ITEM_TYPE;

// The item must carry a CCometicItemAttr, because the result of the cast is dereferenced without a
// test.
static const CCometicItemAttr& AttrOf(Ref<CItem> item) { return *item->ItemAttr->Casting<CCometicItemAttr>(); }

// Works out each slot afresh from its items, so one unread item marks the slot, and a slot without
// items loses its mark. MarksChanged comes last, when the whole table is up to date.
void CCosmeticManager::CheckClothPartsReddot() {
    for (int number = int(COSMETIC_ONEPIECE); number <= int(COSMETIC_SPEECH); ++number) {
        auto slot = COSMETIC_ITEM_TYPE(number);
        dic_clothes_parts_reddot[slot] =
            std::ranges::any_of(GetClothesPartsItems(slot), [](Ref<CItem> item) { return !AttrOf(item).read; });
    }
    MarksChanged(0);
}

bool CCosmeticManager::CheckClosetNewParts(COSMETIC_ITEM_TYPE slot) const {
    // A slot that CheckClothPartsReddot has not filled yet counts as having nothing new.
    auto found = dic_clothes_parts_reddot.find(slot);
    return found != dic_clothes_parts_reddot.end() && found->second;
}

// Items with a SetId of 0 or less are left out. A set is unseen as soon as one of its items is: a
// read and an unread item in set 7 give true. The map keeps each id once and in order, so setIds
// comes out ascending.
static void CollectSets(COSMETIC_ITEM_TYPE kind, std::vector<long>& setIds, std::map<long, bool>& hasUnseen) {
    hasUnseen.clear();
    for (Ref<CItem> item : CCosmeticManager::GetClothesPartsItems(kind))
        if (const CCometicItemAttr& attr = AttrOf(item); attr.SetId > 0) hasUnseen[attr.SetId] |= !attr.read;
    setIds.clear();
    for (const auto& [setId, isNew] : hasUnseen) setIds.push_back(setId);
}

void CCosmeticManager::CollectOwnedSets() {
    CItemManager::SetStickerSpeechInvenData();
    CollectSets(COSMETIC_STICKER, CItemManager::Instance().HaveStickerTabSetList, HaveStickerTabInfo);
    CollectSets(COSMETIC_SPEECH, CItemManager::Instance().HaveSpeechTabSetList, HaveSpeechTabInfo);
}

void CCosmeticManager::UpdateRedDotSlotStatus(long itemId) {
    // An id is queued only if it is not in the list yet, however often this is called for the
    // item.
    if (!std::ranges::count(reddot_clear_item_id_list, itemId)) reddot_clear_item_id_list.push_back(itemId);
    CInventoryManager::SetCostumeInvenReddotValue(itemId);
    CheckClothPartsReddot();
}

void CCosmeticManager::UpdateRedDotStickerSpeech(COSMETIC_ITEM_TYPE kind, long setId) {
    // Other kinds must leave here, since the choices below treat whatever is not a sticker as
    // speech.
    if (kind != COSMETIC_STICKER && kind != COSMETIC_SPEECH) return;
    bool isSticker = kind == COSMETIC_STICKER;
    std::map<long, bool>& hasUnseen = isSticker ? HaveStickerTabInfo : HaveSpeechTabInfo;
    // Only a set still marked unseen queues its items. Clearing the mark afterwards keeps a second
    // call from queuing the same ids again.
    if (auto set = hasUnseen.find(setId); set != hasUnseen.end() && set->second) {
        for (const auto& item : isSticker ? CItemManager::GetStickerSetList(setId) : CItemManager::GetSpeechBubbleSetList(setId)) {
            reddot_clear_item_id_list.push_back(item->Index);
            CInventoryManager::SetCostumeInvenReddotValue(item->Index);
        }
        set->second = false;
    }
    CheckClothPartsReddot();
}

std::string CCosmeticManager::GetReddotClearList() const { return JoinIds(reddot_clear_item_id_list); }

Async<> CCosmeticManager::SendPacketClearReddotList() {
    CS_COSTUME_READ request;
    request.gdids = GetReddotClearList();
    co_await IsGranted(Send(request));
}

// The collections.

Async<> CCosmeticManager::ReqCosmeticCollectionList() {
    co_await Outlive();
    SC_COLLECTION_LIST request;
    auto answer = co_await Send(request);
    // The answer is read before the old collections are cleared, so an exception from the request
    // or from reading it leaves them in place.
    Json listed = CostumeAnswer(answer.Data, "collection");
    std::vector<CosmeticCollectionData>& collections = Instance().collection_list;
    collections.clear();
    for (int i = 0; i < listed.Size(); ++i) collections.push_back(listed[i].As<CosmeticCollectionData>());
    Instance().SetCollectionReddot();
}

Async<RewardDB> CCosmeticManager::ReqCosmeticCollectionReward(long gdid) {
    co_await Outlive();
    CS_COLLECTION_REWARD request;
    request.gdid = gdid;
    auto answer = co_await Send(request);
    // The collection marked as rewarded is the one named in the answer, not the one asked for. If
    // the list does not hold it, nothing is marked, but the reward is still returned.
    long claimed = CostumeAnswer(answer.Data, "cur")["gdid"].Int();
    std::vector<CosmeticCollectionData>& collections = Instance().collection_list;
    auto found = std::ranges::find(collections, claimed, &CosmeticCollectionData::gdid);
    if (found != collections.end()) found->rewarded = true;
    co_return answer.Reward;
}

void CCosmeticManager::SetCollectionReddot() {
    // A collection at 5 of 5 that is not yet rewarded is claimable; at 4 of 5, or once rewarded,
    // it is not. With an empty list no reward waits.
    auto isClaimable = [](const CosmeticCollectionData& collection) {
        return collection.value == collection.target && !collection.rewarded;
    };
    CollectionRewardWaits(std::ranges::any_of(collection_list, isClaimable));
}

} // namespace game
