/*
 * Fills the slots of the clothes list and handles taps on them, for single items and for whole
 * sets. The base class filters the taps, clears the old selection and calls TryOn of the derived
 * slot, which passes the item or each piece of the set to the closet. The marks come from
 * comparing a slot's item IDs with two sources: what the current member has equipped and what the
 * manager holds as the preview.
 */
#include "game/collections/closet/menus/cosmetic_slots.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/closet/menus/cosmetic_tab.h"
#include "game/common/records/pictorial_book_records.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/member.h"
#include "game/shared_ui/tips/event_tool_tip.h"

namespace game {

DESCRIBE(CosmeticSlot, Component, FIELD(picture, "Picture"), FIELD(selectedMark, "Selected"), FIELD(equippedMark, "Equipped"),
         FIELD(newMark, "NewIcon"));
DESCRIBE(CCosmeticSlotInfo, CosmeticSlot);
DESCRIBE(CCosmeticSetSlotInfo, CosmeticSlot);
DESCRIBE(CCosmeticItemList, Component, FIELD(mItemList, "."));
DESCRIBE(CCosmeticItemSetList, Component, FIELD(mItemList, "."));

void CosmeticSlot::OnWake() { GetObject().Get<Button>()->Bind(this, &Self::OnTapped); }

void CosmeticSlot::ClearMarks() {
    for (Ref<Object> mark : {selectedMark, equippedMark, newMark}) mark->SetActive(false);
}

void CosmeticSlot::OnTapped() {
    Ref<EventToolTip> toolTip = GetObject().Get<EventToolTip>();
    // The touch that brought up the tooltip must not also try the item on.
    if (toolTip && toolTip->ShowedInLastTouch()) return;
    // The list still takes taps while it slides away, when nothing could be saved or restored any more.
    if (CCosmeticManager::Instance().CosmeticState != CCosmeticManager::COSMETIC_STATE::CLOSET_EQUIP_PAGE) return;
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    // While the drop-down list of categories is open, taps on the slots are ignored.
    if (closet->GetCosmeticTabObject()->IsOpenPartList()) return;
    CSoundManager::PlayTouchSound();
    // The old selection has to go first, because TryOn may set this slot's own mark, which a later
    // clearing would remove.
    closet->UnselectClothesSlotListView();
    TryOn();
}

// One item.

COSMETIC_ITEM_TYPE CCosmeticSlotInfo::GetSlotItemType() const { return COSMETIC_ITEM_TYPE(cItem->ItemAttr->Type); }

long CCosmeticSlotInfo::GetSlotItemID() const { return cItem->GetItemID(); }

long CCosmeticSlotInfo::WornInSlot() const { return CCosmeticManager::CurrentMember()->GetEquipCosmeticID(GetSlotItemType()); }

void CCosmeticSlotInfo::SetSlotData(Ref<CItem> item) {
    ClearMarks();
    if (!item) return;
    // The helpers below read cItem, so it must be set before they are called.
    cItem = item;
    long id = GetSlotItemID();
    if (Ref<EventToolTip> toolTip = GetObject().Get<EventToolTip>()) toolTip->SetItemInfo(id, ITEM_TYPE::COSMETIC);
    ReflashEquipIcon();
    // The selected mark is for a preview that differs from the worn item. With item 10 worn and
    // item 12 previewed, slot 10 gets the equipped mark and slot 12 the selected one.
    if (id == CCosmeticManager::Instance().GetPreviewClothesPartsItemID(GetSlotItemType()) && id != WornInSlot()) ActiveSelectIcon();
    newMark->SetActive(!item->ItemAttr->Casting<CCometicItemAttr>()->read);
    ResourceLookups::GetSprite(item->ItemAttr->ThumbnailID, picture, false);
}

void CCosmeticSlotInfo::ReflashEquipIcon() { EquipSelectOn(cItem && WornInSlot() == GetSlotItemID()); }

void CCosmeticSlotInfo::TryOn() {
    CCosmeticCanvasManager::Instance()->TryOn(GetSlotItemType(), GetSlotItemID());
    if (WornInSlot() != 0 && WornInSlot() != GetSlotItemID()) ActiveSelectIcon();
    // The manager is told only on the first try-on, while the slot still shows its new mark.
    if (!newMark->IsActiveSelf()) return;
    newMark->SetActive(false);
    CCosmeticManager::Instance().UpdateRedDotSlotStatus(GetSlotItemID());
}

// A set.

void CCosmeticSetSlotInfo::SetData(std::shared_ptr<PictorialBook::MemberCollectData> set) {
    ClearMarks();
    if (!set || set->dataList.empty()) return;
    // GetCollectRate, IsNewIcon and CheckItemSetEquip all read _setData, so it is stored before
    // they run. The rate is also written back into the shared set data.
    _setData = set;
    set->collectionRate = GetCollectRate();
    newMark->SetActive(IsNewIcon());
    // The first entry's SubCategory stands for the whole set. Without a record for it the slot
    // gets neither a picture nor a worn or selected mark.
    const CItemSet* record = CItemManager::GetItemSetInfo(set->dataList.front()->SubCategory);
    if (!record) return;
    ResourceLookups::GetSprite(record->Set_Default_ID, picture, false);
    CheckItemSetEquip();
}

float CCosmeticSetSlotInfo::GetCollectRate() const { return _setData ? _setData->CollectedShare() : 0; }

bool CCosmeticSetSlotInfo::IsNewIcon() const { return _setData && _setData->HasNewEntry(); }

// An empty slot does not keep a set from counting as worn.
static bool WearsAnother(const CItemAttr& piece) {
    long worn = CCosmeticManager::CurrentMember()->GetEquipCosmeticID(COSMETIC_ITEM_TYPE(piece.Type));
    // For piece 7, a slot holding 0 or 7 gives false and a slot holding 9 gives true.
    return worn > 0 && worn != piece.Index;
}

void CCosmeticSetSlotInfo::ReflashEquipIcon() {
    // CheckItemSetEquip only switches marks on, so the equipped mark is cleared first. The
    // selected mark is left as it is.
    SetEquipIconLineStatus(false);
    if (_setData) CheckItemSetEquip();
}

void CCosmeticSetSlotInfo::CheckItemSetEquip() {
    bool isWorn = true;
    bool isPreviewed = true;
    for (const auto& entry : _setData->dataList) {
        auto piece = CItemManager::GetCosmeticData(entry->ItemIndex);
        if (!piece) return;
        // Both flags start as true and a single differing piece clears them for good. The preview
        // test is stricter than the worn one, as an empty slot fails it.
        isWorn &= !WearsAnother(*piece);
        isPreviewed &= CCosmeticManager::Instance().GetPreviewClothesPartsItemID(COSMETIC_ITEM_TYPE(piece->Type)) == piece->Index;
    }
    // Worn wins over previewed, so a set that is both gets only the equipped mark.
    if (isWorn) SetEquipIconLineStatus(true);
    else if (isPreviewed) ActiveSelectIcon();
}

void CCosmeticSetSlotInfo::TryOn() {
    if (!_setData) return;
    bool isWorn = true;
    for (const auto& entry : _setData->dataList) {
        auto piece = CItemManager::GetCosmeticData(entry->ItemIndex);
        if (!piece) return;
        CCosmeticCanvasManager::Instance()->TryOn(COSMETIC_ITEM_TYPE(piece->Type), piece->Index);
        // The comparison is with the equipped pieces, not the preview, so trying on a set that is
        // already worn shows it as equipped rather than selected.
        isWorn &= !WearsAnother(*piece);
    }
    if (isWorn) SetEquipIconLineStatus(true);
    else ActiveSelectIcon();
}

} // namespace game
