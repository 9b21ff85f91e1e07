// The rows of a list: copied from its templates, and used again with their components and all that is bound to them.
#pragma once
#include "engine/core/object.h"
#include <vector>

namespace engine {

struct Row {
    int index = -1;
    Ref<Object> pattern, object; // none: this index shows nothing
    float size = 0, room = 0; // without and with the gap behind it
};

class RowPool {
  public:
    Row Take(Ref<Object> pattern, int index, Ref<Object> parent);
    void Give(const Row& row); // ends what its last filling started
    void HideSpare();
    static Component* Find(Object& row, const TypeInfo& type); // added, where the template has none

  private:
    static void Recycle(Object& object);
    std::vector<Row> spare;
};

} // namespace engine
