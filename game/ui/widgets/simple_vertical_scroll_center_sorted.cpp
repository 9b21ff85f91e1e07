/*
 * Keeps track of the row nearest to the middle of a vertical list and brings rows to that place.
 * Adding a row renews the padding, scrolling picks the nearest row again and raises the events,
 * and the end of a drag glides to that row. Jumping, picking and gliding all rely on OffsetOf for
 * a row's target offset.
 */
#include "game/ui/widgets/simple_vertical_scroll_center_sorted.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/scroll_view.h"
#include <cmath>

namespace game {

DESCRIBE(SimpleVerticalScrollCenterSorted, SimpleScrollScript);

void SimpleVerticalScrollCenterSorted::OnWake() {
    // This comes first because it finds the scroll view that the next lines use.
    SimpleScrollScript::OnWake();
    GetScrollRect()->scrolled.Bind(this, &Self::CheckCenterItem);
    GetScrollRect()->dragEnded.Bind(this, &Self::SnapArrange);
}

void SimpleVerticalScrollCenterSorted::AddItem(Ref<Object> row) {
    SimpleScrollScript::AddItem(row);
    MakeRoom();
}

void SimpleVerticalScrollCenterSorted::SetCenterPositionIndex(int index) {
    int count = int(ObjectList.size());
    if (!count) return;
    // With 5 rows, an index of 9 or -1 gives row 2.
    GetScrollRect()->SetOffset({0, OffsetOf(index >= 0 && index < count ? index : count / 2)});
    CheckCenterItem();
}

// Before the first row and after the last, so that they reach the middle, too.
void SimpleVerticalScrollCenterSorted::MakeRoom() {
    float frame = GetScrollRect()->GetObject().GetSize().y;
    Edges room;
    // With a frame of 300 and a first row of 100, the room above is 100. At offset 0 the row then
    // spans 100 to 200, around the frame's middle at 150.
    room.top = (frame - ObjectList.front()->GetSize().y) / 2;
    room.bottom = (frame - ObjectList.back()->GetSize().y) / 2;
    GetContentArea()->Get<LayoutGroup>()->SetPadding(room);
}

float SimpleVerticalScrollCenterSorted::OffsetOf(int row) const {
    Object& frame = GetScrollRect()->GetObject();
    const Object& object = *ObjectList[row];
    // Measures in the frame's own space, so that the row's distance from the frame's centre can be
    // added to the present offset. At offset 50, with the centre at 0 and the row's middle at
    // -100, the result is 150.
    float middle = frame.ToLocal(object.ToWorld() * object.GetRect().Center()).y;
    return GetScrollRect()->GetOffset().y + frame.GetRect().Center().y - middle;
}

void SimpleVerticalScrollCenterSorted::CheckCenterItem() {
    float now = GetScrollRect()->GetOffset().y, nearest = 0;
    centerPositionIndex = -1;
    for (int row = 0; row < int(ObjectList.size()); ++row) {
        float away = std::fabs(OffsetOf(row) - now);
        // The first row is taken at any distance. On a tie the earlier row stays, since the
        // comparison is strict.
        if (centerPositionIndex < 0 || away < nearest) {
            centerPositionIndex = row;
            nearest = away;
        }
    }
    // Runs on every check, even if the centred row is the same as before, so handlers must bear
    // repeated calls.
    for (int row = 0; row < int(ObjectList.size()); ++row)
        (row == centerPositionIndex ? centerItemAction : otherItemAction)(ObjectList[row]);
}

void SimpleVerticalScrollCenterSorted::SnapArrange() {
    constexpr float SnapSeconds = 0.2f;
    CheckCenterItem();
    if (centerPositionIndex >= 0) GetScrollRect()->ScrollTo({0, OffsetOf(centerPositionIndex)}, SnapSeconds);
}

} // namespace game
