// Computes the rectangles of all objects. Only the parts of the tree that have changed are laid out again.
#pragma once
#include "engine/core/object.h"
#include <vector>

namespace engine {

class Layout {
  public:
    // Lays out everything that has changed. All rectangles are up to date when this returns.
    static void Settle();
    // Returns the size that the object asks for along one axis.
    static SizeHint GetSizeHint(Object& object, Axis axis);
    // Places a child for its group. The start is measured from the parent's left or top edge.
    static void PlaceAlong(Object& child, Axis axis, float start, float size);

  private:
    static void LayOutTouched();
    static void NotifyResized();
    // Returns whether any of these components sizes its object or arranges the children by what the children need.
    static bool DependsOnChildren(const std::vector<Component*>& components);
    // Returns the outermost ancestor whose layout depends on the changed object, or the object itself.
    static Object& RootOf(Object& changed);
    // Returns the roots of all these objects, outermost first.
    static std::vector<Ref<Object>> RootsOf(const std::vector<Ref<Object>>& touched);
    // Lays out the object and its descendants along one axis, as far as something has changed or `forced` asks for it.
    static void LayOut(Object& object, Axis axis, bool forced);
    // Computes the object's rectangle along one axis. Returns whether its length has changed.
    static bool Resize(Object& object, Axis axis);
    // Returns false if none of the components has a size hint.
    static bool CombineHints(const std::vector<Component*>& components, Axis axis, SizeHint& combined);
};

} // namespace engine
