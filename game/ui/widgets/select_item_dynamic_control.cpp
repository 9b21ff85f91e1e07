/*
 * Keeps a growing list of copied items and the index of the selected one. AddItem takes a copy
 * from Container, binds its button and hands it back to Container for placing. A tap leads through
 * Select to Switch, which has listeners restyle every item, and then OnSelectFunc is raised. Call
 * Initialize before filling the list anew.
 */
#include "game/ui/widgets/select_item_dynamic_control.h"
#include "engine/ui/button.h"
#include "game/ui/widgets/simple_container.h"
#include <algorithm>

namespace game {

DESCRIBE(SelectItemDynamicControl, Component, FIELD(Container), FIELD(Item_List));

void SelectItemDynamicControl::Initialize() {
    if (Container) Container->Init();
    for (Ref<Object> item : Item_List)
        if (item) item->Destroy();
    Item_List.clear();
    CurrentIndex = -1; // Otherwise the new first item could not be selected.
}

Ref<Object> SelectItemDynamicControl::AddItem() {
    // Needs Container, although Initialize does without it.
    Ref<Object> item = Container->CreateAndGetNewItem();
    Item_List.push_back(item);
    // The index is looked up at the tap, so it fits the list as it is then.
    if (Ref<Button> button = item->InChildren<Button>(true)) button->Bind(this, [this, item] { Select(IndexOf(item)); });
    Container->AddItem(item);
    return item;
}

// Gives the list's size for an item that is not in it.
int SelectItemDynamicControl::IndexOf(Ref<Object> item) const { return int(std::ranges::find(Item_List, item) - Item_List.begin()); }

bool SelectItemDynamicControl::Switch(int index) {
    if (index == CurrentIndex) return false;
    CurrentIndex = index;
    // An index outside the list, such as -1, raises ItemDisableFunc for every item.
    for (int i = 0; i < int(Item_List.size()); ++i) (i == index ? ItemEnableFunc : ItemDisableFunc)(Item_List[i]);
    return true;
}

void SelectItemDynamicControl::Select(int index) {
    // Tapping the selected item again raises nothing.
    if (Switch(index)) OnSelectFunc(index);
}

void SelectItemDynamicControl::SelectNext(bool isReverse) {
    if (CurrentIndex + 1 < int(Item_List.size())) Select(CurrentIndex + 1);
    else if (isReverse) Select(0);
}

// Goes by visibility, so it matches CurrentIndex only if the listeners show and hide the items
// accordingly.
Ref<Object> SelectItemDynamicControl::GetActiveObject() const {
    auto shown = std::ranges::find_if(Item_List, [](const Ref<Object>& item) { return item && item->IsActiveSelf(); });
    return shown == Item_List.end() ? Ref<Object>() : *shown;
}

} // namespace game
