#include "engine/ui/layout.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/ui/axis.h"
#include "engine/ui/layout_group.h"
#include <algorithm>
#include <optional>
#include <utility>

namespace engine {

DESCRIBE(Widget, Component);

static float& Start(Rect& r, Axis axis) { return axis == Axis::X ? r.x : r.y; }

static float& Length(Rect& r, Axis axis) { return axis == Axis::X ? r.width : r.height; }

template <class W> static W* Enabled(const std::vector<Component*>& components) {
    for (Component* component : components)
        if (component->IsEnabled() && &component->GetType() == &W::Type()) return static_cast<W*>(component);
    return nullptr;
}

// What others hang on: the object whose place does not depend on the changed one.
Object& Layout::RootOf(Object& changed) {
    Object* root = &changed;
    for (Object* above = changed.parent; above; above = above->parent) {
        bool depends = false;
        for (Component* component : above->components)
            if (Widget* widget = component->AsWidget(); widget && component->enabled)
                depends |= widget->Arranges() || &widget->GetType() == &SizeFitter::Type();
        if (!depends) break;
        above->changes |= Object::SizeChanged; // The layout pass follows these marks down the tree.
        root = above;
    }
    return *root;
}

// Returns the outermost first.
std::vector<Ref<Object>> Layout::RootsOf(const std::vector<Ref<Object>>& touched) {
    std::vector<std::pair<int, Ref<Object>>> byDepth;
    for (Ref<Object> ref : touched) {
        Object* object = ref.Get();
        if (!object) continue;
        Object& root = RootOf(*object);
        int depth = 0;
        for (Object* above = root.parent; above; above = above->parent) ++depth;
        byDepth.push_back({depth, &root});
    }
    std::stable_sort(byDepth.begin(), byDepth.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::vector<Ref<Object>> roots;
    for (auto& [depth, root] : byDepth) roots.push_back(root);
    return roots;
}

void Layout::Settle() {
    World& w = *world;
    if (w.touched.empty() || w.isSettling) return;
    for (int round = 0; round < 8 && !w.touched.empty(); ++round) {
        std::optional<ScopedValue<bool>> settling(std::in_place, w.isSettling, true, false);
        std::vector<Ref<Object>> touched = std::exchange(w.touched, {});
        for (Ref<Object> root : RootsOf(touched)) {
            if (!root->changes) continue; // It has been laid out with an ancestor.
            for (Axis axis : {Axis::X, Axis::Y}) {
                ++w.measuringPass;
                Pass(*root, axis, true);
            }
        }
        for (Ref<Object> ref : touched)
            if (ref) ref->changes = 0;
        settling.reset(); // Listeners may ask for sizes again.
        for (Ref<Component> ref : std::exchange(w.resized, {}))
            if (ref && ref->awake) ref->AsWidget()->OnResize();
    }
}

void Layout::Pass(Object& object, Axis axis, bool forced) {
    bool resized = Resize(object, axis);
    if (resized && axis == Axis::X) object.changes |= Object::SizeChanged; // Its height may depend on its width.
    bool changed = object.changes;
    if (axis == Axis::Y) object.changes = 0;
    if (!resized && !changed && !forced) return;
    for (Component* component : object.components)
        if (Widget* widget = component->AsWidget(); widget && component->enabled) widget->Arrange(axis);
    for (Object* child : object.children) Pass(*child, axis, false);
}

bool Layout::Resize(Object& object, Axis axis) {
    Placement& p = object.placement;
    Rect space = object.parent ? object.parent->rect : world->canvas;
    float between = (Along(p.anchorMax, axis) - Along(p.anchorMin, axis)) * Length(space, axis);
    if (SizeFitter* fitter = Enabled<SizeFitter>(object.components); fitter && (axis == Axis::X ? fitter->x : fitter->y))
        Along(p.size, axis) = Ask(object, axis).preferred - between;
    float length = std::max(0.f, between + Along(p.size, axis));
    Start(object.rect, axis) = -Along(p.pivot, axis) * length;
    if (Length(object.rect, axis) == length) return false;
    Length(object.rect, axis) = length;
    object.Redraw(Object::Moved);
    for (Component* component : object.components)
        if (component->AsWidget()) world->resized.push_back(component);
    return true;
}

SizeHint Layout::Ask(Object& object, Axis axis) {
    SizeHint& hint = object.hints.hint[int(axis)];
    if (object.hints.measuredInPass[int(axis)] == world->measuringPass) return hint;
    object.hints.measuredInPass[int(axis)] = world->measuringPass;
    hint = {};
    bool hasHint = false;
    for (Component* component : object.components) {
        Widget* widget = component->enabled ? component->AsWidget() : nullptr;
        SizeHint one;
        if (!widget || !widget->Measure(axis, one)) continue;
        hint = {std::max(hint.least, one.least), std::max(hint.preferred, one.preferred), std::max(hint.grow, one.grow)};
        hasHint = true;
    }
    LayoutElement* element = Enabled<LayoutElement>(object.components);
    if (!hasHint && !element)
        hint = {.least = Along(object.placement.size, axis), .preferred = Along(object.placement.size, axis), .isFixed = true};
    if (element) {
        auto [least, preferred, grow] = axis == Axis::X ? std::tuple(element->leastWidth, element->width, element->grow)
                                                        : std::tuple(element->leastHeight, element->height, element->growY);
        if (preferred >= 0) {
            hint.least = hint.preferred = preferred;
            hint.isFixed = true;
        }
        if (least >= 0) hint.least = least;
        hint.preferred = std::max(hint.preferred, hint.least);
        hint.grow = grow;
    }
    return hint;
}

void Layout::SetAlong(Object& child, Axis axis, float start, float size) {
    Placement& p = child.placement;
    Placement before = p;
    Along(p.anchorMin, axis) = Along(p.anchorMax, axis) = axis == Axis::X ? 0 : 1;
    Along(p.size, axis) = size;
    if (axis == Axis::X) p.position.x = start + p.pivot.x * size;
    else p.position.y = -start - (1 - p.pivot.y) * size;
    if (!(p == before)) child.Redraw(Object::Moved);
}

} // namespace engine
