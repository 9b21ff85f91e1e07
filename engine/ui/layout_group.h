// Arranges objects in rows, columns and grids.
#pragma once
#include "engine/ui/widget.h"

namespace engine {

// The nine positions in a box.
enum class Anchor { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
enum class LayoutKind { Row, Column, Grid };
const struct EnumName* NamesOf(Anchor);
// Returns which fraction of the free space lies to the left of that position, and above it.
Vec2 AlignmentOf(Anchor anchor);

// Arranges its children. Inactive children take no space.
class LayoutGroup : public Widget {
    COMPONENT(LayoutGroup)
  public:
    void SetAlign(Anchor align);
    void SetGap(float gap);
    void SetPadding(Edges padding);

    LayoutKind kind = LayoutKind::Row;
    float gap = 0;
    Edges padding;
    Anchor align = Anchor::Center;
    // Makes the children of a row fill its height, and those of a column its width.
    bool stretch = true;
    // The number of columns and the size of the cells. Both are for grids only.
    int columns = 1;
    Vec2 cell{100, 100};
    bool reversed = false;

  private:
    bool Measure(Axis axis, SizeHint& hint) override;
    void Arrange(Axis axis) override;

    bool Arranges() const override { return true; }

    void OnEnable() override;
    void OnDisable() override;
    // Returns the active children that take part in the layout, in the order of their arrangement.
    std::vector<Object*> ArrangedChildren() const;
};

// Overrides the size hints of the object's other widgets. A value of -1 leaves that hint to them.
class LayoutElement : public Widget {
    COMPONENT(LayoutElement)
  public:
    void SetGrow(float x, float y = 0);
    void SetPreferred(float width, float height = -1);

    float width = -1, height = -1, leastWidth = -1, leastHeight = -1;
    float grow = 0, growY = 0;
    // Takes the object out of its group's layout, so that it keeps its own placement.
    bool ignored = false;
};

// Sizes its object to its content's preferred size.
class SizeFitter : public Widget {
    COMPONENT(SizeFitter)
  public:
    bool x = false, y = false;
};

} // namespace engine
