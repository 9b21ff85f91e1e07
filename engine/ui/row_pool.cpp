/*
 * Hands out the rows of a list, reusing rows that were put back before it copies the template.
 * PutBack ends a row's routines and tweens but leaves its object active, so a row that Take hands
 * out again in the same update is not switched off in between. HideUnused therefore comes last in
 * an update, and hides what is still unclaimed.
 */
#include "engine/ui/row_pool.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/scene/layout_handles.h"
#include "engine/scene/template.h"
#include "engine/tween/tween.h"
#include <algorithm>

namespace engine {

Row RowPool::Take(Ref<Object> prototype, int index, Ref<Object> parent) {
    // The sizes start at 0 even for a reused row, since only its object is carried over.
    Row row{.index = index, .prototype = prototype};
    auto fits = [&](const Row& candidate) { return candidate.object && candidate.prototype == prototype; };
    auto hadSameIndex = [&](const Row& candidate) { return fits(candidate) && candidate.index == index; };
    auto reused = std::find_if(unused.begin(), unused.end(), hadSameIndex); // A row that keeps its index does not flicker.
    if (reused == unused.end()) reused = std::find_if(unused.begin(), unused.end(), fits);
    if (reused != unused.end()) {
        row.object = reused->object;
        // The object has been copied out by now, because erase invalidates the iterator.
        unused.erase(reused);
    } else row.object = prototype->Copy(parent);
    row.object->SetActive(true);
    return row;
}

Component* RowPool::Find(Object& row, const TypeInfo& type, std::string_view source) {
    if (Component* found = row.InChildren(type, true)) return found;
    std::string missing = LayoutHandles::MissingPart(row, type);
    if (!missing.empty()) throw LayoutError(std::string(source) + ": " + missing);
    return row.Add(type);
}

void RowPool::PutBack(const Row& row) {
    if (!row.object) return;
    Recycle(*row.object);
    unused.push_back(row);
}

void RowPool::Recycle(Object& object) {
    Tween::StopAll(&object);
    for (unsigned i = 0; i < object.components.size(); ++i) {
        Component& component = *object.components[i];
        // A component that throws is logged, and still loses its routines and tweens like the
        // others.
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

void RowPool::HideUnused() {
    std::erase_if(unused, [](const Row& row) { return !row.object; });
    for (const Row& row : unused) row.object->SetActive(false);
}

} // namespace engine
