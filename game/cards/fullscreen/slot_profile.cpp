/*
 * Fills slots with selectable pictures and keeps track of which one is picked. The list builds a
 * slot for the default picture and then one per owned card, marking the one in use as it goes. A
 * tap runs through the slot's Pick to SelectCallback, where the list stores the id and clears the
 * selection outlines, and then the slot draws its own. The picked id lives in the list; a slot
 * holds only its looks.
 */
#include "game/cards/fullscreen/slot_profile.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/defines.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/player/profile_image_control.h"

namespace game {

DESCRIBE(SlotProfile, Component, FIELD(Btn, "."), FIELD(ProfileImage, "Mask/Image"), FIELD(ProfileImageBGList, "Mask/Backgrounds"),
         FIELD(EquipedOutline, "Equiped"), FIELD(SelectOutline, "Select"), FIELD(NewIcon));
DESCRIBE(SlotProfileList, Component, FIELD(SlotItemPrefab));

// One slot.

void SlotProfile::SetProfileImageSlot(CItem& item, bool selectsOnPick) {
    UnEquip();
    DeselectProfile();
    ProfileImage->GetObject().SetPosition({});
    // The handler copies the id and not the item, so the item may be a local one, as the default
    // picture is.
    Btn->Bind(this, [this, id = item.GetItemID(), selectsOnPick] { Pick(id, selectsOnPick); }, ShortRest);
    Ref<CMemberCardItem> card = item.Casting<CMemberCardItem>();
    if (!card) {
        ResourceLookups::GetSprite(item.ItemAttr->ThumbnailID, ProfileImage, false);
        return;
    }
    auto attr = card->GetMemberCardItemAttr();
    if (!attr) return;
    // Grade 1 lights background 0 and grade 3 background 2; a grade outside the list lights none.
    for (int i = 0; i < int(ProfileImageBGList.size()); ++i) ProfileImageBGList[i]->SetActive(i == attr->Grade - 1);
    CardImages::ShowThumbnail(*attr, ProfileImage);
    if (NewIcon) NewIcon->SetActive(card->ProfileUsed == 0);
}

// The callback has to run before the slot is marked: the list answers it by deselecting every
// slot, which would wipe an outline drawn earlier.
void SlotProfile::Pick(long id, bool selectsOnPick) {
    if (EquipedOutline->GetObject().IsActiveSelf()) return;
    SelectCallback(id);
    if (selectsOnPick) SelectProfile();
}

void SlotProfile::Equip() { EquipedOutline->SetActive(true); }

void SlotProfile::UnEquip() { EquipedOutline->SetActive(false); }

void SlotProfile::SelectProfile() { SelectOutline->SetActive(true); }

void SlotProfile::DeselectProfile() { SelectOutline->SetActive(false); }

void SlotProfile::Remove() { ProfileImage->SetSprite({}); }

// The list.

void SlotProfileList::SetProfileImageSlot() {
    m_SlotItemList.clear();
    CItem defaultPicture;
    defaultPicture.ItemAttr = std::make_shared<CItemAttr>();
    defaultPicture.ItemAttr->Index = CDefines::GetConfigureValue(CONFIGURE_TYPE::DEFAULT_PROFILE_IMAGE);
    defaultPicture.ItemAttr->ThumbnailID = defaultPicture.ItemAttr->Index;
    m_SlotItemList.push_back(MakeProfileSlotItem(defaultPicture));
    for (Ref<CItem> card : CInventoryManager::GetInventoryItems(ITEM_TYPE::MEMBER_CARD))
        m_SlotItemList.push_back(MakeProfileSlotItem(*card));
}

Ref<SlotProfile> SlotProfileList::MakeProfileSlotItem(CItem& item) {
    Ref<SlotProfile> slot = ObjectHelpers::AddChild(ObjectRef(), SlotItemPrefab)->Get<SlotProfile>();
    slot->SetActive(true);
    slot->SetProfileImageSlot(item, true);
    slot->SelectCallback = {this, &Self::SelectProfileImage};
    long id = item.GetItemID();
    // Equip has to follow the filling of the slot, which clears both outlines. The caller has not
    // listed the new slot yet, so SelectProfileImage only records the id and clears the earlier
    // slots.
    if (id == ProfileImageControl::CurrentPicture()) {
        SelectProfileImage(id);
        slot->Equip();
    }
    return slot;
}

void SlotProfileList::SelectProfileImage(long id) {
    SelectedProfileImageIndex = id;
    for (Ref<SlotProfile> slot : m_SlotItemList) slot->DeselectProfile();
}

void SlotProfileList::Remove() {
    for (Ref<SlotProfile> slot : m_SlotItemList)
        if (slot) slot->Remove();
}

void SlotProfileList::DestroyAllChild() {
    // The references go together with the objects, so later loops do not reach destroyed slots.
    ObjectHelpers::DestroyAllChild(ObjectRef());
    m_SlotItemList.clear();
}

} // namespace game
