#include "engine/ui/row_pool.h"
#include "engine/anim/tween.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/scene/layout_handles.h"
#include "engine/scene/template.h"
#include <algorithm>

namespace engine {

Row RowPool::Take(Ref<Object> pattern, int index, Ref<Object> parent) {
    Row row{.index = index, .pattern = pattern};
    auto fits = [&](const Row& old) { return old.object && old.pattern == pattern; };
    auto old = std::find_if(spare.begin(), spare.end(),
                            [&](const Row& r) { return fits(r) && r.index == index; }); // The same index avoids flicker.
    if (old == spare.end()) old = std::find_if(spare.begin(), spare.end(), fits);
    if (old != spare.end()) {
        row.object = old->object;
        spare.erase(old);
    } else row.object = pattern->Copy(parent);
    row.object->SetActive(true);
    return row;
}

Component* RowPool::Find(Object& row, const TypeInfo& type, std::string_view source) {
    if (Component* found = row.InChildren(type, true)) return found;
    std::string missing = LayoutHandles::MissingPart(row, type);
    if (!missing.empty()) throw LayoutError(std::string(source) + ": " + missing);
    return row.Add(type);
}

void RowPool::Give(const Row& row) {
    if (!row.object) return;
    Recycle(*row.object);
    spare.push_back(row);
}

void RowPool::Recycle(Object& object) {
    Tween::StopAll(&object);
    for (unsigned i = 0; i < object.components.size(); ++i) {
        Component& component = *object.components[i];
        try {
            if (component.awake) component.OnRecycle();
        } catch (...) {
            LogFailure(&component);
        }
        component.StopRoutines();
        Tween::StopAll(&component);
    }
    for (unsigned i = 0; i < object.children.size(); ++i) Recycle(*object.children[i]);
}

void RowPool::HideSpare() {
    std::erase_if(spare, [](const Row& row) { return !row.object; });
    for (const Row& row : spare) row.object->SetActive(false);
}

} // namespace engine
