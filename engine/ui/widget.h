// The base of all components that take part in layout, such as texts, images, groups and lists.
#pragma once
#include "engine/core/object.h"

namespace engine {

struct DrawState;

class Widget : public Component {
  public:
    static const TypeInfo& Type();

  protected:
    friend class Layout;
    friend class Screen;

    // Fills in the widget's size hint, and returns whether it has one. Heights are asked for when the width is final.
    virtual bool Measure(Axis, SizeHint&) { return false; }

    // Places the children along one axis.
    virtual void Arrange(Axis) {}

    // Returns whether the widget places its object's children.
    virtual bool Arranges() const { return false; }

    // Called when the object's size has changed.
    virtual void OnResize() {}

    // Applies the widget's fade, clip or order to the drawing state of its object and the descendants.
    virtual void ApplyTo(DrawState&) const {}

    Widget* AsWidget() override { return this; }
};

} // namespace engine
