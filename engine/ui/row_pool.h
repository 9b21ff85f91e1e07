// Provides the rows of a list. They are copied from its templates, and reused with their components and everything bound to them.
#pragma once
#include "engine/core/object.h"
#include <vector>

namespace engine {

struct Row {
    int index = -1;
    // The template that the row was copied from, and the row itself. Both are null if this index shows nothing.
    Ref<Object> prototype, object;
    // The row's length, without and with the gap after it.
    float size = 0, sizeWithGap = 0;
};

class RowPool {
  public:
    // Returns a visible row: an unused one of this prototype, or a new copy.
    Row Take(Ref<Object> prototype, int index, Ref<Object> parent);
    // Stores a row for reuse, and ends the routines and tweens that its last filling started.
    void PutBack(const Row& row);
    // Hides the rows that were not reused in this update.
    void HideUnused();
    // Returns the row's component of this class, adding it if the template has none.
    // If the row lacks a child that the class needs, it throws a LayoutError that begins with the template's source.
    static Component* Find(Object& row, const TypeInfo& type, std::string_view source);

  private:
    static void Recycle(Object& object);
    std::vector<Row> unused;
};

} // namespace engine
