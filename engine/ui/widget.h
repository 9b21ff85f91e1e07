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

    virtual bool Measure(Axis, SizeHint&) { return false; } // true: it has a wish of its own; heights are asked for when the width stands

    virtual void Arrange(Axis) {} // places the children along one axis

    virtual bool Arranges() const { return false; }

    virtual void OnResize() {} // its object has another size

    virtual void Surround(Standing&) const {} // fades, clips or orders its object and all that is below

    Widget* AsWidget() override { return this; }
};

} // namespace engine
