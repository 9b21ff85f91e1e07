/*
 * Makes rows in two steps: CreateAndGetNewItem copies the hidden template beside it, and AddItem
 * moves the copy into the content object and lists it. Callers can fill the row in between.
 */
#include "game/ui/widgets/simple_container.h"
#include "game/app/helpers/object_helpers.h"
#include <algorithm>

namespace game {

DESCRIBE(SimpleContainer, Component, FIELD(CopyItem, "CopyItem", Optional), FIELD(ContentContainer, "Content"));

void SimpleContainer::OnWake() {
    if (CopyItem) CopyItem->SetActive(false);
}

void SimpleContainer::Init() {
    ObjectList.clear();
    ObjectHelpers::DestroyAllChild(ContentContainer);
}

void SimpleContainer::Release() {
    ObjectList.clear();
    // The template goes too, so no rows can be made after this.
    if (ContentContainer) ContentContainer->Destroy();
    if (CopyItem) CopyItem->Destroy();
}

Ref<Object> SimpleContainer::CreateAndGetNewItem() const {
    Ref<Object> row = CopyItem->Copy(&CopyItem->Parent());
    row->SetScale({1, 1, 1});
    // The template was switched off on waking, so its copy has to be switched on.
    row->SetActive(true);
    return row;
}

void SimpleContainer::AddItem(Ref<Object> row) {
    row->SetParent(ContentContainer);
    // A row that is listed already is given its parent again, but not listed twice.
    if (std::ranges::find(ObjectList, row) == ObjectList.end()) ObjectList.push_back(row);
}

} // namespace game
