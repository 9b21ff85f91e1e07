/*
 * Counts how many units of one item the player wants to give, without spending them. Init shows
 * the item from the table and clears the owned one, so SetData has to come after it for an item
 * that the player has. AddUseItem and TakeBackUnit change the count here and report the same unit
 * to the popup, which keeps its list of chosen units in step with the slots' counts.
 */
#include "game/agency/condition/agency_member_condition_item_slot.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/agency/condition/popup_agency_member_condition.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/shared_ui/player/popup_item_detail_info.h"
#include "game/ui/openers/player_popups.h"

namespace game {

DESCRIBE(AgencyMemberConditionItemSlot, Component, FIELD(Btn, "Box"), FIELD(ItemImage, "Box/Image"), FIELD(MaxItemCount, "Box/Left"),
         FIELD(SelectIcon, "Select"), FIELD(CurrentItemCount, "Select/Count/Text"), FIELD(UnSelectBtn, "Select/UnSelect"));

void AgencyMemberConditionItemSlot::OnWake() {
    Btn->Bind(this, &Self::OnItemTapped, ShortRest);
    Btn->BindHold(this, &Self::OnItemHeld);
    UnSelectBtn->Bind(this, &Self::OnTakeBackTapped, ShortRest);
    UnSelectBtn->BindHold(this, &Self::TakeBackUnit);
}

void AgencyMemberConditionItemSlot::Init(std::shared_ptr<CItemAttr> tableitemdata) {
    Tableitemdata = std::move(tableitemdata);
    ItemData = {};
    if (Tableitemdata) ResourceLookups::GetSprite(Tableitemdata->ResourceID, ItemImage);
    else ItemImage->SetActive(false);
    // With ItemData cleared the owned count is 0, so this shows nothing left, in the shortage
    // colour.
    Reset();
}

void AgencyMemberConditionItemSlot::SetData(Ref<PopupAgencyMemberCondition> parent, Ref<CItem> itemdata) {
    Parent = parent;
    ItemData = itemdata;
    normalItemAttr = itemdata->Casting<CNormalItem>()->GetNormalItemAttr();
    ResourceLookups::GetSprite(normalItemAttr->ResourceID, ItemImage);
    Reset();
}

int AgencyMemberConditionItemSlot::OwnedCount() const { return ItemData ? ItemData->ItemCount : 0; }

void AgencyMemberConditionItemSlot::SetUseCount(int count) {
    UseCount = count;
    // Owning 5 with 2 chosen leaves 3. The inventory count itself stays as it is while the player
    // chooses.
    int remaining = std::max(0, OwnedCount() - count);
    CurrentItemCount->SetNumber(count);
    MaxItemCount->SetNumber(remaining);
    MaxItemCount->SetColor(StyleColor(remaining > 0 ? "agency-text" : "shortage"));
    SelectIcon->SetActive(count > 0);
}

bool AgencyMemberConditionItemSlot::AddUseItem() {
    // The order matters: without an owned item the first test already refuses, so Parent, which
    // Init does not set, is not touched. IsMAX looks at the state before this unit, so the last
    // unit may overshoot the maximum.
    if (UseCount >= OwnedCount() || Parent->IsMAX()) return false;
    SetUseCount(UseCount + 1);
    Parent->AddConditionPreview(normalItemAttr);
    return true;
}

bool AgencyMemberConditionItemSlot::TakeBackUnit() {
    if (UseCount == 0) return false;
    SetUseCount(UseCount - 1);
    // Must be the same pointer that AddUseItem passed, since the popup finds the unit by it.
    Parent->SubtractConditionPreview(normalItemAttr);
    return true;
}

void AgencyMemberConditionItemSlot::OnItemTapped() {
    // Tested before IsDisable, so the details of an item that is not owned can be opened even on a
    // disabled slot.
    if (!ItemData) {
        ShowItemDetails();
        return;
    }
    if (IsDisable) return;
    AddUseItem();
    CSoundManager::PlayTouchSound();
}

void AgencyMemberConditionItemSlot::OnItemHeld() {
    if (!ItemData) return ShowItemDetails(); // A hold takes the place of the tap.
    if (!IsDisable && AddUseItem()) CSoundManager::PlayTouchSound();
}

void AgencyMemberConditionItemSlot::OnTakeBackTapped() {
    if (TakeBackUnit()) CSoundManager::PlayTouchSound();
}

void AgencyMemberConditionItemSlot::ShowItemDetails() {
    auto* item = Tableitemdata ? Tableitemdata->Casting<CNormalItemAttr>() : nullptr;
    // While `details` still refers to an open popup, another tap or hold opens no second one.
    if (!item || details) return;
    details = PlayerPopups::ShowPopupItemDetailInfo();
    details->SetItemDetailInfo(ResourceLookups::GetSprite(item->ResourceID), *item, PopupItemDetailInfo::Shade::Clear);
    details->GetItemInfoStatus(item->Navi);
    CSoundManager::PlayTouchSound();
}

} // namespace game
