// Gives every object its rectangle. Only what changed since the last time is laid out again.
#pragma once
#include "engine/core/object.h"

namespace engine {

class Layout {
  public:
    // Runs the pending layout. All sizes are right when this returns.
    static void Settle();
    static SizeHint Ask(Object& object, Axis axis);
    // Places a child for its group. The start is measured from the parent's left or top edge.
    static void SetAlong(Object& child, Axis axis, float start, float size);

  private:
    static Object& RootOf(Object& changed);
    static std::vector<Ref<Object>> RootsOf(const std::vector<Ref<Object>>& touched);
    static void Pass(Object& object, Axis axis, bool forced);
    static bool Resize(Object& object, Axis axis);
};

} // namespace engine
