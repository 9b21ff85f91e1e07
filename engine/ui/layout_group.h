// Rows, columns and grids, and what an object has to say in them.
#pragma once
#include "engine/ui/widget.h"

namespace engine {

enum class Anchor { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }; // nine places in a box
enum class LayoutKind { Row, Column, Grid };
const struct EnumName* NamesOf(Anchor);
Vec2 PartOf(Anchor anchor); // of the free room, that lies left of it and above

class LayoutGroup : public Widget { // places its children; those switched off take no room
    COMPONENT(LayoutGroup)
  public:
    void SetAlign(Anchor align);
    void SetGap(float gap);
    void SetPadding(Edges padding);

    LayoutKind kind = LayoutKind::Row;
    float gap = 0;
    Edges padding;
    Anchor align = Anchor::Center;
    bool stretch = true; // across: children fill the group
    int columns = 1; // of a grid
    Vec2 cell{100, 100}; // of a grid
    bool reversed = false;

  private:
    bool Measure(Axis axis, SizeHint& hint) override;
    void Arrange(Axis axis) override;

    bool Arranges() const override { return true; }

    void OnEnable() override;
    void OnDisable() override;
    std::vector<Object*> Shown() const;
};

class LayoutElement : public Widget { // goes before what the object's other widgets hint for; -1 leaves it to them
    COMPONENT(LayoutElement)
  public:
    void SetGrow(float x, float y = 0);
    void SetPreferred(float width, float height = -1);

    float width = -1, height = -1, leastWidth = -1, leastHeight = -1;
    float grow = 0, growY = 0;
    bool ignored = false; // stands where its placement says
};

class SizeFitter : public Widget { // its object is as large as its content wishes
    COMPONENT(SizeFitter)
  public:
    bool x = false, y = false;
};

} // namespace engine
