/*
 * Fills the rows of a two-level list. A group row sizes itself from its item count, copies the
 * item prefab until it has enough children, and hands each visible child its data. Taps travel the
 * other way: a child raises its index through onClick, and the group adds its own index and passes
 * the pair on through onClickSubItem.
 */
#include "game/patch/screens/download_center_list_item.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace game {

// An expanded group with 3 items is 148 + 140 * 3 = 568 high. A collapsed one is 152, whatever it
// holds.
constexpr float CollapsedHeight = 152, ExpandedTitleHeight = 148, ItemHeight = 140;
constexpr float TriangleExpandedAngle = -180;

DESCRIBE(DownloadCenterSubListItem, Component, FIELD(title, "Names/Title"), FIELD(subTitle, "Names/SubTitle"), FIELD(buttons, "Buttons"),
         FIELD(canNotDelete, "Buttons/Delete/CanNotDelete"));
DESCRIBE(DownloadCenterListItem, Component, FIELD(btnTitle, "Title"), FIELD(title, "Title/Text"), FIELD(triangle, "Title/Triangle"),
         FIELD(line, "Line"), FIELD(subItemContainer, "Items"), FIELD(subItemPrefab, "ItemPrefab"));

void DownloadCenterSubListItem::OnWake() {
    // The handler reads index when the tap comes, so a reused row reports the place it holds by
    // then.
    for (Ref<Button> button : buttons) button->Bind(this, [this] { onClick(index); });
}

void DownloadCenterSubListItem::SetData(int itemIndex, const Data& item) {
    index = itemIndex;
    // The index is stored before this test, because the same item may have moved to another place.
    // Unchanged data skips the text and button work.
    if (item == data || item.GroupId.empty()) return;
    data = item;

    // "Event-Summer" gives the title "Event" and the subtitle "Summer". Without a "-" the subtitle
    // is hidden.
    std::vector<std::string> names = Split(item.GroupTitleString, "-");
    title->SetText(names.empty() ? "" : names[0]);
    subTitle->SetActive(names.size() > 1);
    if (names.size() > 1) subTitle->SetText(names[1]);

    bool isLocked = item.State == DownloadItemState::NONE;
    // The state's number is the button's place in the list. NONE borrows the delete button, since
    // the canNotDelete mark is a child of it.
    int shown = int(isLocked ? DownloadItemState::CAN_DELETE : item.State);
    for (int i = 0; i < int(buttons.size()); ++i) buttons[i]->SetActive(i == shown);
    canNotDelete->SetActive(isLocked);
}

void DownloadCenterListItem::OnWake() {
    btnTitle->Bind(this, [this] { OnExpanded(index); });
}

void DownloadCenterListItem::SetData(int rowIndex, const Data& group) {
    index = rowIndex;
    float height = group.IsExpanded ? ExpandedTitleHeight + ItemHeight * float(group.Items.size()) : CollapsedHeight;
    GetObject().SetSize({GetObject().GetPlacement().size.x, height});

    title->SetText(group.CategoryName);
    subItemContainer->SetActive(group.IsExpanded);
    line->SetActive(!group.IsExpanded);
    InitSubListItems(group.Items);
    triangle->SetAngles({0, 0, group.IsExpanded ? TriangleExpandedAngle : 0});
}

// Item rows are reused: they are added as needed and never removed.
void DownloadCenterListItem::InitSubListItems(const std::vector<DownloadCenterSubListItem::Data>& items) {
    int count = int(items.size());
    while (subItemContainer->ChildCount() < count) subItemPrefab->Copy(subItemContainer, std::to_string(subItemContainer->ChildCount()));
    for (int i = 0; i < subItemContainer->ChildCount(); ++i) {
        Ref<Object> child = subItemContainer->Child(i);
        child->SetActive(i < count);
        // Surplus rows have no entry in items, so they must be skipped after they are hidden.
        if (i >= count) continue;
        Ref<DownloadCenterSubListItem> row = child->Get<DownloadCenterSubListItem>();
        row->onClick.Bind(this, &Self::OnClickSubItem);
        row->SetData(i, items[i]);
    }
}

void DownloadCenterListItem::OnClickSubItem(int itemIndex) { onClickSubItem({index, itemIndex}); }

} // namespace game
