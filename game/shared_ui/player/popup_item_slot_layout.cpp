/*
 * Fills a row of slots below its own object, in two ways. Most forms build a SlotItem through Add
 * and leave the slots that are already there, while the two replacing forms empty the row and copy
 * _ItemSlot. The form that takes entries also records its slots in _listSlotItem, which is how
 * ChangeSlotItemCount finds them later.
 */
#include "game/shared_ui/player/popup_item_slot_layout.h"
#include "engine/core/object.h"
#include "game/common/records/reward_db.h"
#include "game/player/items/item.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/player/slot_item.h"
#include "game/shared_ui/widgets/item_slot.h"

namespace game {
using enum SLOT_ITEM_TYPE;

// The slot to copy is optional, and CopyItemSlot uses it without a test, so its callers must check
// it first.
DESCRIBE(PopupItemSlotLayOut, Component, FIELD(_ItemSlot, "", Optional));

// The count starts hidden. Forms that want one call SetCountText afterwards.
Ref<SlotItem> PopupItemSlotLayOut::Add(bool isNew, int grade) {
    Ref<SlotItem> slot = SlotItem::Create(ObjectRef());
    slot->DisableCountText();
    slot->SetNewIcon(isNew);
    slot->SetStarGrade(grade);
    return slot;
}

void PopupItemSlotLayOut::SetItemSlot(int count, int grade, std::string key, long resourceID) {
    for (int i = 0; i < count; ++i) {
        Ref<SlotItem> slot = Add(true, grade);
        slot->SetBasePopup(key);
        slot->SetItemImage(resourceID);
        slot->SetCountText(Shop, 1);
    }
}

void PopupItemSlotLayOut::SetItemSlot(const RewardDB& reward) {
    for (const RewardDB::itemReward& gained : reward.items) {
        Ref<SlotItem> slot = Add(false, 0);
        std::shared_ptr<CNormalItemAttr> item = CItemManager::GetNormalItemData(gained.gdid);
        if (!item) continue;
        slot->SetBasePopup(item->Name_ID);
        slot->SetItemImage(item->ThumbnailID);
        slot->SetCountText(Default, gained.cnt);
    }
}

void PopupItemSlotLayOut::SetItemSlot(const std::vector<Entry>& entries) {
    // This forgets the recorded slots but doesn't remove them from the row. Later count changes
    // reach just the slots made below.
    _listSlotItem.clear();
    for (int i = 0; i < int(entries.size()); ++i) {
        std::shared_ptr<CNormalItemAttr> item = CItemManager::GetNormalItemData(entries[i].Item);
        long resource = entries[i].Resource;
        // An entry's own picture wins over the item's thumbnail. An unknown item without a picture
        // stays at 0 and is skipped below, while an unknown item with one still gets a slot.
        if (resource == 0 && item) resource = item->ThumbnailID;
        if (resource <= 0) continue;
        Ref<SlotItem> slot = Add(false, 0);
        if (item) slot->SetBasePopup(item->Name_ID);
        slot->SetItemImage(resource);
        slot->SetCountText(Default, entries[i].Count);
        // The entry's index is kept because skipped entries make the row shorter. If entry 1 of 3
        // is skipped, the second slot records 2 and later takes counts[2].
        _listSlotItem.push_back({slot, i});
    }
}

void PopupItemSlotLayOut::ChangeSlotItemCount(const std::vector<int>& counts) {
    // If fewer counts than entries are given, the slots beyond them keep their old count.
    for (const Made& made : _listSlotItem)
        if (made.Entry < int(counts.size())) made.Slot->SetCountText(Default, counts[made.Entry]);
}

void PopupItemSlotLayOut::SetItemSlot(const std::vector<Ref<CNormalItem>>& items) {
    DestroyAllChild();
    if (!_ItemSlot) return;
    for (Ref<CNormalItem> item : items) {
        Ref<ItemSlot> slot = CopyItemSlot();
        slot->SetActive(bool(item));
        if (item) slot->SetItemSlot(item, true);
    }
}

Ref<ItemSlot> PopupItemSlotLayOut::CopyItemSlot() {
    Ref<Object> copy = _ItemSlot->GetObject().Copy(ObjectRef());
    // The copy is switched on here, so the slot it is made from may itself be inactive.
    copy->SetActive(true);
    return copy->Get<ItemSlot>();
}

void PopupItemSlotLayOut::SetItemSlot(const Sprite& picture) { Add(false, 0)->SetItemImage(picture); }

void PopupItemSlotLayOut::SetItemSlot(long resourceID) {
    DestroyAllChild();
    if (_ItemSlot) CopyItemSlot()->SetItemImage(resourceID);
}

void PopupItemSlotLayOut::DestroyAllChild() {
    // The records refer to the slots destroyed below, so they must go too, or ChangeSlotItemCount
    // would reach for slots that are gone.
    _listSlotItem.clear();
    for (Ref<Object> child : GetObject().Children()) child->DetachAndDestroy();
}

} // namespace game
