/*
 * Arranges the children of an object in a row, a column or a grid, and tells Layout how much room
 * they need. For one axis, Measure combines the children's hints into one for the group, and
 * Arrange divides the length that the group really got among the same children, through
 * Layout::PlaceAlong. Elements and fitters hold values that Layout reads. The setters touch their
 * object, so that the next Settle computes its layout again.
 */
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

// Assigning the field alone would not touch the object, and the children would stay where they
// are.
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

// The ancestors need a new layout, since the hint of a disabled group no longer counts. Its
// children are no longer arranged.
void LayoutGroup::OnDisable() { GetObject().Touch(Object::SizeChanged); }

// Relies on the anchors being numbered row by row, three to a row. If Right is 5, then 5 % 3 = 2
// gives 1 for x, and 5 / 3 = 1 gives 0.5 for y.
Vec2 AlignmentOf(Anchor anchor) { return {float(int(anchor) % 3) / 2, float(int(anchor) / 3) / 2}; }

// Serves both Measure and Arrange, so that they count the same children and gaps. The ignored mark
// has no effect while its element is disabled.
std::vector<Object*> LayoutGroup::ArrangedChildren() const {
    std::vector<Object*> arranged;
    for (Ref<Object> child : GetObject().Children()) {
        if (!child->IsActiveSelf()) continue;
        Ref<LayoutElement> element = child->Get<LayoutElement>();
        bool isIgnored = element && element->ignored && element->IsEnabled();
        if (!isIgnored) arranged.push_back(child.Get());
    }
    if (reversed) std::reverse(arranged.begin(), arranged.end());
    return arranged;
}

// Returns the number of a grid's columns or rows.
static int CellCount(const LayoutGroup& grid, const std::vector<Object*>& children, Axis axis) {
    // Less than one column counts as one, which also prevents a division by zero.
    int columns = std::max(1, grid.columns);
    // Rounds the rows up: 7 children in 3 columns make (7 + 2) / 3 = 3, and no children make 0.
    return axis == Axis::X ? columns : int((children.size() + columns - 1) / columns);
}

bool LayoutGroup::Measure(Axis axis, SizeHint& hint) {
    std::vector<Object*> children = ArrangedChildren();
    float around = Around(padding, axis);
    if (kind == LayoutKind::Grid) {
        int cells = CellCount(*this, children, axis);
        // Three cells of 50 with a gap of 10 need 170. Without rows the gap term is negative, and
        // the maximum turns it into 0.
        float length = around + std::max(0.f, cells * Along(cell, axis) + (cells - 1) * gap);
        hint.least = length;
        hint.preferred = length;
        return true;
    }
    // True for a row on X and a column on Y. On that axis the children's hints and the gaps add
    // up; on the other the largest hint counts.
    bool isAlong = (kind == LayoutKind::Row) == (axis == Axis::X);
    for (Object* child : children) {
        SizeHint childHint = Layout::GetSizeHint(*child, axis);
        if (isAlong) {
            hint.least += childHint.least;
            hint.preferred += childHint.preferred;
        } else {
            hint.least = std::max(hint.least, childHint.least);
            hint.preferred = std::max(hint.preferred, childHint.preferred);
        }
    }
    if (isAlong && !children.empty()) around += gap * float(children.size() - 1);
    hint.least += around;
    hint.preferred += around;
    return true;
}

static void ArrangeGrid(const LayoutGroup& grid, const std::vector<Object*>& children, Axis axis, float start, float available) {
    float size = Along(grid.cell, axis), step = size + grid.gap;
    int cells = CellCount(grid, children, axis), columns = std::max(1, grid.columns);
    float alignment = Along(AlignmentOf(grid.align), axis);
    // Moves the whole block by a part of the free space. If the cells need more than is available,
    // the shift is negative, and a centred block sticks out equally on both sides.
    start += (available - (float(cells) * step - grid.gap)) * alignment;
    int count = int(children.size()), childrenInFullRows = count - count % columns;
    for (int i = 0; i < count; ++i) {
        float emptyCells = i < childrenInFullRows ? 0 : float(columns - count % columns); // The last row may be short.
        // With 7 children in 3 columns, the last row has 2 empty cells. Centred, its child moves
        // by 2 * 0.5 = 1 into the middle column.
        float cell = axis == Axis::X ? float(i % columns) + emptyCells * alignment : float(i / columns);
        Layout::PlaceAlong(*children[i], axis, start + cell * step, size);
    }
}

// Arranges the children one after another, along the group's own axis.
static void ArrangeAlong(const LayoutGroup& group, const std::vector<Object*>& children, Axis axis, float start, float available) {
    float preferred = 0, least = 0, grow = 0;
    for (Object* child : children) {
        SizeHint hint = Layout::GetSizeHint(*child, axis);
        preferred += hint.preferred;
        least += hint.least;
        grow += std::max(0.f, hint.grow);
    }
    if (!children.empty()) available -= group.gap * float(children.size() - 1);
    float spare = available - preferred;
    // Children that grow share the spare space. If space is lacking, each child gives up the same fraction of its size above the least.
    float sizePerGrow = 0, shrinkFraction = 0;
    if (spare > 0) sizePerGrow = DivideOrZero(spare, grow);
    else shrinkFraction = Clamp(DivideOrZero(-spare, preferred - least), 0, 1);
    // Children that grow use up the spare space, so the alignment matters when none of them does.
    if (spare > 0 && grow <= 0) start += spare * Along(AlignmentOf(group.align), axis);
    for (Object* child : children) {
        SizeHint hint = Layout::GetSizeHint(*child, axis);
        // If 300 is available for two children that prefer 100, with grow 1 and 3, the spare 100
        // gives 25 per unit and sizes of 125 and 175. If 180 is available and their least sizes
        // are 50 and 100, the fraction is 20 / 50 = 0.4, which gives 80 and 100. At a fraction of
        // 1 they stay at their least sizes and may overflow.
        float size = hint.preferred + std::max(0.f, hint.grow) * sizePerGrow - (hint.preferred - hint.least) * shrinkFraction;
        Layout::PlaceAlong(*child, axis, start, size);
        start += size + group.gap;
    }
}

// Arranges the children side by side, across the group's own axis.
static void ArrangeAcross(const LayoutGroup& group, const std::vector<Object*>& children, Axis axis, float start, float available) {
    for (Object* child : children) {
        SizeHint hint = Layout::GetSizeHint(*child, axis);
        // Without stretching, a child that prefers 80 and needs at least 50 gets 60 if 60 is
        // available, but 50 if 40 is. The alignment then distributes the overflow of 10.
        float size = group.stretch && !hint.isFixed ? available : std::min(hint.preferred, std::max(available, hint.least));
        Layout::PlaceAlong(*child, axis, start + (available - size) * Along(AlignmentOf(group.align), axis), size);
    }
}

void LayoutGroup::Arrange(Axis axis) {
    Rect rect = GetObject().GetRect();
    float start = Before(padding, axis);
    // Resize has already set this length, because LayOut calls it before the widgets arrange.
    float available = (axis == Axis::X ? rect.width : rect.height) - Around(padding, axis);
    bool isAlong = (kind == LayoutKind::Row) == (axis == Axis::X);
    if (kind == LayoutKind::Grid) ArrangeGrid(*this, ArrangedChildren(), axis, start, available);
    else if (isAlong) ArrangeAlong(*this, ArrangedChildren(), axis, start, available);
    else ArrangeAcross(*this, ArrangedChildren(), axis, start, available);
}

void LayoutElement::SetGrow(float x, float y) {
    grow = x;
    growY = y;
    GetObject().Touch(Object::SizeChanged);
}

// A negative value means no preference. Any other also fixes the size, so that the group's stretch
// leaves the child alone.
void LayoutElement::SetPreferred(float w, float h) {
    width = w;
    height = h;
    GetObject().Touch(Object::SizeChanged);
}

} // namespace engine
