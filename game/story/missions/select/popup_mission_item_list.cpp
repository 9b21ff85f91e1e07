/*
 * Lets the player put event items into a mission's slots. A slot button opens the popup, which
 * builds one temporary item per event entry, and the confirmed item comes back through CloseFunc
 * to the slot remembered in CurrentSlot. Whether a slot is full is read from its object being
 * active, so there is no separate flag to keep in step. Slots get plain pointers, which makes the
 * item lists here the owners.
 */
#include "game/story/missions/select/popup_mission_item_list.h"
#include "engine/ui/button.h"
#include "game/player/items/item.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/player/slot_item.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/simple_scroll_script.h"

namespace game {

const POPUP_TYPE PopupMissionItemList::Kind = POPUP_TYPE::MISSION_ITEM_SELECT_POPUP;
DESCRIBE(PopupMissionItemList, Popup, FIELD(ScrollPanel, "Box/List"), FIELD(CloseButton, "Box/CloseBtn"), FIELD(OkButton, "Box/Ok"));
DESCRIBE(MissionItemSlotControl, Component);
DESCRIBE(MissionItemSelectPanelControl, Component, FIELD(Item_List, "Slots"), FIELD(EmptySlotButton_List, "Buttons"));

void PopupMissionItemList::OnWake() {
    CloseButton->Bind(this, [this] { Close(); });
    OkButton->Bind(this, &Self::Confirm);
}

void PopupMissionItemList::Confirm() {
    CloseFunc(SelectedItem);
    Close(FirstButton);
}

void PopupMissionItemList::Init() {
    Item_List.clear();
    for (const auto& attr : CItemManager::GetEventItemDataList()) {
        auto item = std::make_shared<CItem>();
        // The id is the position in Item_List, 0 for the first, and OnSelectItem finds the item by
        // it.
        item->UniqueID = long(Item_List.size());
        item->ItemAttr = attr;
        Item_List.push_back(item);
    }
    InitList();
}

void PopupMissionItemList::InitList() {
    ScrollPanel->Init();
    for (const std::shared_ptr<CItem>& item : Item_List) {
        Ref<SlotItem> slot = ScrollPanel->CreateAndGetNewItem()->Get<SlotItem>();
        slot->SetAPSlot(item.get());
        slot->Deselect();
        slot->TouchCallBack.Bind(this, &Self::OnSelectItem);
        ScrollPanel->AddItem(slot->ObjectRef());
    }
    SelectedItem = nullptr;
    OkButton->SetInteractable(false);
}

void PopupMissionItemList::OnSelectItem(Ref<CItem> item) {
    // The slot hands back a handle without ownership; the lookup by id regains the shared pointer
    // that CloseFunc passes on.
    SelectedItem = Item_List.at(item->UniqueID);
    OkButton->SetInteractable(true);
    for (Ref<SlotItem> slot : ScrollPanel->GetContainer()->AllInChildren<SlotItem>()) {
        if (slot->GetData() == item) slot->Select();
        else slot->Deselect();
    }
}

void MissionItemSelectPanelControl::OnWake() {
    for (Ref<SlotItem> slot : Item_List) slot->Disable();
    // The index is captured by value, as i is gone when a button is pressed. Button i serves slot
    // i, so there must be at least as many slots as buttons.
    for (int i = 0; i < int(EmptySlotButton_List.size()); ++i) EmptySlotButton_List[i]->Bind(this, [this, i] { OnSlotButton(i); });
}

void MissionItemSelectPanelControl::Init() {
    for (Ref<SlotItem> slot : Item_List) slot->SetItemImage(Sprite());
}

void MissionItemSelectPanelControl::OnSlotButton(int index) {
    Ref<SlotItem> slot = Item_List.at(index);
    if (slot->GetObject().IsActiveSelf()) slot->Disable();
    else ShowItemSlotListPopup(slot);
}

void MissionItemSelectPanelControl::ShowItemSlotListPopup(Ref<SlotItem> slot) {
    Ref<PopupMissionItemList> popup = CPopupManager::SetPopupUI<PopupMissionItemList>();
    popup->Init();
    popup->CloseFunc = {this, &Self::OnSelectItem};
    CurrentSlot = slot;
}

void MissionItemSelectPanelControl::OnSelectItem(std::shared_ptr<CItem> item) {
    // Shares ownership before the slot gets its pointer, since the popup's own list goes away with
    // the popup.
    placedItems.push_back(item);
    CurrentSlot->SetActive(true);
    CurrentSlot->SetAPSlot(item.get());
    ValueChangedFunc();
}

} // namespace game
