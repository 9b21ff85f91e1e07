#include "game/ui/widgets/infinity_scroll.h"

namespace game {

DESCRIBE(InfinityScroll, ScrollView, FIELD(IsAutoInit));

void InfinityScroll::OnWake() {
    ScrollView::OnWake();
    if (IsAutoInit) Init();
}

void InfinityScroll::Init() {
    isEndless = true;
    OnOffsetChanged();
}

void InfinityScroll::OnOffsetChanged() {
    if (isEndless && content && content->ChildCount() > 1) RecycleRows();
    ScrollView::OnOffsetChanged();
}

// The frame stays around the middle of the rows: those far behind it go to the other end.
void InfinityScroll::RecycleRows() {
    float step = content->Child(0)->GetPlacement().position.y - content->Child(1)->GetPlacement().position.y;
    float room = MaxOffset().y;
    if (step <= 0 || room < step) return; // All rows are visible.
    while (offset.y > (room + step) / 2) {
        content->Child(0)->ToFront();
        offset.y -= step;
        unclampedOffset.y -= step;
    }
    while (offset.y < (room - step) / 2) {
        content->Child(content->ChildCount() - 1)->SetSiblingIndex(0);
        offset.y += step;
        unclampedOffset.y += step;
    }
}

} // namespace game
