#include "game/ui/widgets/infinity_scroll.h"

namespace game {

DESCRIBE(InfinityScroll, ScrollView, FIELD(IsAutoInit));

void InfinityScroll::OnWake() {
    ScrollView::OnWake();
    if (IsAutoInit) Init();
}

void InfinityScroll::Init() {
    isEndless = true;
    Moved();
}

void InfinityScroll::Moved() {
    if (isEndless && content && content->ChildCount() > 1) Turn();
    ScrollView::Moved();
}

// The frame stays around the middle of the rows: those far behind it go to the other end.
void InfinityScroll::Turn() {
    float step = content->Child(0)->GetPlacement().position.y - content->Child(1)->GetPlacement().position.y;
    float room = Range().y;
    if (step <= 0 || room < step) return; // all rows are in sight
    for (; offset.y > (room + step) / 2; offset.y -= step, finger.y -= step) content->Child(0)->ToFront();
    for (; offset.y < (room - step) / 2; offset.y += step, finger.y += step) content->Child(content->ChildCount() - 1)->SetSiblingIndex(0);
}

} // namespace game
