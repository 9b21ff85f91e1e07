// The choice of event items for a mission: a row of slots, and the popup that fills one.
#pragma once
#include "game/app/core/callback.h"
#include "game/app/core/value_callback.h"
#include "game/player/items/item.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
} // namespace engine

namespace game {

class SimpleScrollScript;
class SlotItem;

// Lists every event item. The player marks one and confirms it.
class PopupMissionItemList : public Popup {
    POPUP(PopupMissionItemList)
  public:
    void Init();

    void OnBackKeyPress() override {}

    ValueCallback<std::shared_ptr<CItem>> CloseFunc;

  private:
    void OnWake() override;
    void InitList();
    void OnSelectItem(Ref<CItem> item);
    void Confirm();

    Ref<SimpleScrollScript> ScrollPanel;
    Ref<Button> CloseButton, OkButton;
    std::vector<std::shared_ptr<CItem>> Item_List; // each has its position as its own id
    std::shared_ptr<CItem> SelectedItem;
};

// Marks the object of one item slot.
class MissionItemSlotControl : public Component {
    COMPONENT(MissionItemSlotControl)
};

// Each slot has a button, which fills an empty slot and empties a full one.
class MissionItemSelectPanelControl : public Component {
    COMPONENT(MissionItemSelectPanelControl)
  public:
    // Clears the picture of every slot.
    void Init();
    void ShowItemSlotListPopup(Ref<SlotItem> slot);

    // Runs after an item has been placed.
    Callback ValueChangedFunc;

  private:
    void OnWake() override;
    void OnSlotButton(int index);
    void OnSelectItem(std::shared_ptr<CItem> item);

    std::vector<Ref<SlotItem>> Item_List;
    std::vector<Ref<Button>> EmptySlotButton_List;
    Ref<SlotItem> CurrentSlot;
    std::vector<std::shared_ptr<CItem>> placedItems; // the slots hold only weak handles
};

} // namespace game
