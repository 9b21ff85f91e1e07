/*
 * Shows one item of a list by switching the others off. Waking binds the buttons and, with Auto,
 * selects the first item; otherwise the owner calls Init or Select. A tap on a selector button
 * raises OnSelectFunc and selects, while a tap on an item's own button only raises OnCLickFunc.
 * Selecting goes through Show, which sets the visibility of the whole list.
 */
#include "game/ui/widgets/select_item_control.h"
#include "engine/ui/button.h"

namespace game {

DESCRIBE(SelectItemControl, Component, FIELD(Item_List), FIELD(Button_List), FIELD(Auto), FIELD(IsRemoveDeselect));

void SelectItemControl::OnWake() {
    if (Auto) Init();
    else Bind();
}

void SelectItemControl::Init(int defaultsel) {
    Bind();
    if (defaultsel == -1) DeselectAll();
    else Select(0);
}

void SelectItemControl::Init(std::vector<Ref<Object>> items) {
    Item_List = std::move(items);
    Init();
}

void SelectItemControl::Bind() {
    for (int i = 0; i < int(Item_List.size()); ++i) {
        Ref<Button> button = Item_List[i] ? Item_List[i]->InChildren<Button>(true) : Ref<Button>();
        // Leaves a button alone if another owner has bound it, but lets a repeated Init renew this
        // control's own binding.
        bool isFree = button && (!button->onClick || button->onClick.Owner().Get() == this);
        if (isFree) button->Bind(this, [this, i] { OnCLickFunc(i); });
    }
    for (int i = 0; i < int(Button_List.size()); ++i)
        Button_List[i]->Bind(this, [this, i] {
            // Raised before Select, so listeners still find the previous index in CurrentIndex.
            OnSelectFunc(i);
            Select(i);
        });
}

void SelectItemControl::Show(int from, int to) {
    for (int i = 0; i < int(Item_List.size()); ++i)
        if (Item_List[i]) Item_List[i]->SetActive(i >= from && i < to);
}

void SelectItemControl::Select(int index) {
    CurrentIndex = index;
    // An index outside the list hides every item, as none falls in the range.
    if (IsRemoveDeselect) Show(index, index + 1);
}

void SelectItemControl::SelectNext(bool isReverse) {
    // After DeselectAll the index is -1, so this selects item 0. At index 2 of 3 items, 3 < 3
    // fails and only isReverse goes on, to item 0.
    if (CurrentIndex + 1 < int(Item_List.size())) Select(CurrentIndex + 1);
    else if (isReverse) Select(0);
}

void SelectItemControl::SelectAll() {
    // All items are shown, but SelectNext will go on from the first, to item 1.
    CurrentIndex = 0;
    Show(0, int(Item_List.size()));
}

void SelectItemControl::DeselectAll() {
    CurrentIndex = -1;
    Show(0, 0);
}

void SelectItemControl::Release() {
    for (Ref<Object> item : Item_List)
        if (item) item->Destroy();
    Item_List.clear();
    Button_List.clear();
}

// Goes by visibility and not by CurrentIndex; the two can differ when IsRemoveDeselect is false.
int SelectItemControl::GetActiveIndex() const {
    for (int i = 0; i < int(Item_List.size()); ++i)
        if (Item_List[i] && Item_List[i]->IsActiveSelf()) return i;
    return -1;
}

Ref<Object> SelectItemControl::GetActiveObject() const {
    int index = GetActiveIndex();
    return index < 0 ? Ref<Object>() : Item_List[index];
}

} // namespace game
