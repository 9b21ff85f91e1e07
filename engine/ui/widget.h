// A component that takes part in layout: text, pictures, groups, lists.
#pragma once
#include "engine/core/object.h"

namespace engine {

struct Standing;

class Widget : public Component {
  public:
    static const TypeInfo& Type();

  protected:
    friend class Layout;
    friend class Screen;

    // Fills in the widget's size hint, and returns whether it has one. Heights are asked for once the width is settled.
    virtual bool Measure(Axis, SizeHint&) { return false; }

    // Places the children along one axis.
    virtual void Arrange(Axis) {}

    virtual bool Arranges() const { return false; }

    // This is called when the object's size has changed.
    virtual void OnResize() {}

    // Applies the widget's fade, clip or order to its object and everything below.
    virtual void Surround(Standing&) const {}

    Widget* AsWidget() override { return this; }
};

} // namespace engine
