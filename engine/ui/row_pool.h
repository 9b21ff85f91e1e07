// The rows of a list: copied from its templates, and used again with their components and all that is bound to them.
#pragma once
#include "engine/core/object.h"
#include <vector>

namespace engine {

struct Row {
    int index = -1;
    // Both are null if this index shows nothing.
    Ref<Object> pattern, object;
    // These are the row's length without and with the gap behind it.
    float size = 0, room = 0;
};

class RowPool {
  public:
    Row Take(Ref<Object> pattern, int index, Ref<Object> parent);
    // Takes the row back, and ends what its last filling started.
    void Give(const Row& row);
    void HideSpare();
    // Returns the row's component of this class, adding it if the template has none.
    // If the row lacks a child that the class needs, it throws a LayoutError that begins with the template's source.
    static Component* Find(Object& row, const TypeInfo& type, std::string_view source);

  private:
    static void Recycle(Object& object);
    std::vector<Row> spare;
};

} // namespace engine
