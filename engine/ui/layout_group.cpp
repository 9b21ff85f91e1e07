#include "engine/ui/layout_group.h"
#include "engine/core/describe.h"
#include "engine/ui/axis.h"
#include "engine/ui/layout.h"
#include <algorithm>

namespace engine {

NAMES(Axis, X, Y);
NAMES(Anchor, (TopLeft, "top-left"), (Top, "top"), (TopRight, "top-right"), (Left, "left"), (Center, "center"), (Right, "right"),
      (BottomLeft, "bottom-left"), (Bottom, "bottom"), (BottomRight, "bottom-right"));
NAMES(LayoutKind, (Row, "row"), (Column, "column"), (Grid, "grid"));
DESCRIBE(LayoutGroup, Widget, FIELD(kind, "layout"), FIELD(gap), FIELD(padding), FIELD(align), FIELD(stretch), FIELD(columns), FIELD(cell),
         FIELD(reversed));
DESCRIBE(LayoutElement, Widget, FIELD(width), FIELD(height), FIELD(leastWidth), FIELD(leastHeight), FIELD(grow), FIELD(growY),
         FIELD(ignored));
DESCRIBE(SizeFitter, Widget, FIELD(x), FIELD(y));

void LayoutGroup::SetAlign(Anchor to) {
    align = to;
    GetObject().Touch(Object::SizeChanged);
}

void LayoutGroup::SetGap(float to) {
    gap = to;
    GetObject().Touch(Object::SizeChanged);
}

void LayoutGroup::SetPadding(Edges to) {
    padding = to;
    GetObject().Touch(Object::SizeChanged);
}

void LayoutGroup::OnEnable() { GetObject().Touch(Object::SizeChanged); }

void LayoutGroup::OnDisable() { GetObject().Touch(Object::SizeChanged); }

Vec2 AlignmentOf(Anchor anchor) { return {float(int(anchor) % 3) / 2, float(int(anchor) / 3) / 2}; }

std::vector<Object*> LayoutGroup::Shown() const {
    std::vector<Object*> shown;
    for (Ref<Object> child : GetObject().Children()) {
        if (!child->IsActiveSelf()) continue;
        Ref<LayoutElement> element = child->Get<LayoutElement>();
        if (!element || !element->ignored || !element->IsEnabled()) shown.push_back(child.Get());
    }
    if (reversed) std::reverse(shown.begin(), shown.end());
    return shown;
}

static int CellsOf(const LayoutGroup& grid, const std::vector<Object*>& children, Axis axis) {
    int columns = std::max(1, grid.columns);
    return axis == Axis::X ? columns : int((children.size() + columns - 1) / columns);
}

bool LayoutGroup::Measure(Axis axis, SizeHint& hint) {
    std::vector<Object*> children = Shown();
    float around = Around(padding, axis);
    if (kind == LayoutKind::Grid) {
        int cells = CellsOf(*this, children, axis);
        hint.least = hint.preferred = around + std::max(0.f, cells * Along(cell, axis) + (cells - 1) * gap);
        return true;
    }
    bool along = (kind == LayoutKind::Row) == (axis == Axis::X);
    for (Object* child : children) {
        SizeHint one = Layout::Ask(*child, axis);
        if (along) {
            hint.least += one.least;
            hint.preferred += one.preferred;
        } else {
            hint.least = std::max(hint.least, one.least);
            hint.preferred = std::max(hint.preferred, one.preferred);
        }
    }
    if (along && !children.empty()) around += gap * float(children.size() - 1);
    hint.least += around;
    hint.preferred += around;
    return true;
}

static void SetCells(const LayoutGroup& grid, const std::vector<Object*>& children, Axis axis, float at, float room) {
    float size = Along(grid.cell, axis), step = size + grid.gap;
    int cells = CellsOf(grid, children, axis), columns = std::max(1, grid.columns);
    float aligned = Along(AlignmentOf(grid.align), axis);
    at += (room - (float(cells) * step - grid.gap)) * aligned;
    int count = int(children.size()), full = count - count % columns;
    for (int i = 0; i < count; ++i) {
        float missing = i < full ? 0 : float(columns - count % columns); // The last row may be short.
        float place = axis == Axis::X ? float(i % columns) + missing * aligned : float(i / columns);
        Layout::SetAlong(*children[i], axis, at + place * step, size);
    }
}

static void SetOneByOne(const LayoutGroup& group, const std::vector<Object*>& children, Axis axis, float at, float room) {
    float preferred = 0, least = 0, grow = 0;
    for (Object* child : children) {
        SizeHint hint = Layout::Ask(*child, axis);
        preferred += hint.preferred;
        least += hint.least;
        grow += std::max(0.f, hint.grow);
    }
    if (!children.empty()) room -= group.gap * float(children.size() - 1);
    float spare = room - preferred;
    // Children that grow share the spare room. Where room is lacking, each child gives up the same fraction of its size above the least.
    float give = 0, take = 0;
    if (spare > 0) give = DivideOrZero(spare, grow);
    else take = Clamp(DivideOrZero(-spare, preferred - least), 0, 1);
    if (spare > 0 && grow <= 0) at += spare * Along(AlignmentOf(group.align), axis);
    for (Object* child : children) {
        SizeHint hint = Layout::Ask(*child, axis);
        float size = hint.preferred + std::max(0.f, hint.grow) * give - (hint.preferred - hint.least) * take;
        Layout::SetAlong(*child, axis, at, size);
        at += size + group.gap;
    }
}

static void SetAbreast(const LayoutGroup& group, const std::vector<Object*>& children, Axis axis, float at, float room) {
    for (Object* child : children) {
        SizeHint hint = Layout::Ask(*child, axis);
        float size = group.stretch && !hint.isFixed ? room : std::min(hint.preferred, std::max(room, hint.least));
        Layout::SetAlong(*child, axis, at + (room - size) * Along(AlignmentOf(group.align), axis), size);
    }
}

void LayoutGroup::Arrange(Axis axis) {
    Rect rect = GetObject().GetRect();
    float at = Before(padding, axis), room = (axis == Axis::X ? rect.width : rect.height) - Around(padding, axis);
    bool isAlong = (kind == LayoutKind::Row) == (axis == Axis::X);
    if (kind == LayoutKind::Grid) SetCells(*this, Shown(), axis, at, room);
    else if (isAlong) SetOneByOne(*this, Shown(), axis, at, room);
    else SetAbreast(*this, Shown(), axis, at, room);
}

void LayoutElement::SetGrow(float x, float y) {
    grow = x;
    growY = y;
    GetObject().Touch(Object::SizeChanged);
}

void LayoutElement::SetPreferred(float w, float h) {
    width = w;
    height = h;
    GetObject().Touch(Object::SizeChanged);
}

} // namespace engine
