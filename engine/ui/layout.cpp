/*
 * Turns the touched objects of the world into new rectangles, in rounds. A round finds the
 * outermost affected ancestors, walks down from them first for the widths and then for the
 * heights, and finally notifies the resized widgets. On the way down, an object gets its own
 * length before its widgets arrange the children, whose lengths follow from their new placement.
 * Size hints flow the other way, from children to parents, and are cached per object, axis and
 * measuring pass.
 */
#include "engine/ui/layout.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/ui/axis.h"
#include "engine/ui/layout_group.h"
#include <algorithm>
#include <utility>

namespace engine {

DESCRIBE(Widget, Component);

static float& Start(Rect& r, Axis axis) { return axis == Axis::X ? r.x : r.y; }

static float& Length(Rect& r, Axis axis) { return axis == Axis::X ? r.width : r.height; }

// Returns the enabled component of exactly this class, or null.
template <class W> static W* FindEnabled(const std::vector<Component*>& components) {
    for (Component* component : components)
        if (component->IsEnabled() && &component->GetType() == &W::Type()) return static_cast<W*>(component);
    return nullptr;
}

bool Layout::DependsOnChildren(const std::vector<Component*>& components) {
    for (Component* component : components) {
        Widget* widget = component->AsWidget();
        if (!widget || !component->IsEnabled()) continue;
        // A fitter arranges nothing, but it takes the size of its object from the content, so
        // changes below it matter as well.
        if (widget->Arranges() || &widget->GetType() == &SizeFitter::Type()) return true;
    }
    return false;
}

// Climbs as long as the parent depends on its children. If a text changes in a row inside a
// column, and the column's parent is a plain object, row and column are marked and the column is
// the root.
Object& Layout::RootOf(Object& changed) {
    Object* root = &changed;
    for (Object* ancestor = changed.parent; ancestor && DependsOnChildren(ancestor->components); ancestor = ancestor->parent) {
        ancestor->changes |= Object::SizeChanged; // LayOut follows these marks down the tree.
        root = ancestor;
    }
    return *root;
}

// Several touched objects may yield the same root, which then stands in the list repeatedly.
// Sorting by depth lets inner roots start from the finished rectangles of outer ones.
std::vector<Ref<Object>> Layout::RootsOf(const std::vector<Ref<Object>>& touched) {
    std::vector<std::pair<int, Ref<Object>>> byDepth;
    for (Ref<Object> ref : touched) {
        Object* object = ref.Get();
        if (!object) continue;
        Object& root = RootOf(*object);
        int depth = 0;
        for (Object* ancestor = root.parent; ancestor; ancestor = ancestor->parent) ++depth;
        byDepth.push_back({depth, &root});
    }
    std::stable_sort(byDepth.begin(), byDepth.end(), [](auto& a, auto& b) { return a.first < b.first; });
    std::vector<Ref<Object>> roots;
    for (auto& [depth, root] : byDepth) roots.push_back(root);
    return roots;
}

void Layout::Settle() {
    constexpr int MaxRounds = 8; // Whoever is notified of a new size may change others.
    // The flag is set during LayOutTouched, so a call made while widgets measure or arrange
    // returns here.
    if (world->touched.empty() || world->isSettling) return;
    // The limit stops handlers that keep changing each other's sizes. What is still touched then
    // waits for the next call.
    for (int round = 0; round < MaxRounds && !world->touched.empty(); ++round) {
        LayOutTouched();
        NotifyResized();
    }
}

void Layout::LayOutTouched() {
    World& w = *world;
    ScopedValue settling(w.isSettling, true, false);
    // Takes the list away, so that objects touched from here on are collected for the next round.
    std::vector<Ref<Object>> touched = std::exchange(w.touched, {});
    for (Ref<Object> root : RootsOf(touched)) {
        if (!root->changes) continue; // It has been laid out with an ancestor.
        for (Axis axis : {Axis::X, Axis::Y}) {
            // A new number makes the cached hints stale, so that heights are measured with the
            // final widths.
            ++w.measuringPass;
            LayOut(*root, axis, true);
        }
    }
    for (Ref<Object> ref : touched)
        if (ref) ref->changes = 0;
}

void Layout::NotifyResized() {
    // Takes the list first, because a handler may settle again and fill it. A component whose
    // width and height have both changed is listed twice and notified twice.
    for (Ref<Component> ref : std::exchange(world->resized, {}))
        if (ref && ref->awake) ref->AsWidget()->OnResize();
}

// Skips an object with its whole subtree if nothing asks for it, which is why RootOf marks the way
// down. The widgets arrange before the recursion, because Resize reads the placement they give to
// the children.
void Layout::LayOut(Object& object, Axis axis, bool forced) {
    bool resized = Resize(object, axis);
    if (resized && axis == Axis::X) object.changes |= Object::SizeChanged; // Its height may depend on its width.
    bool changed = object.changes;
    if (axis == Axis::Y) object.changes = 0;
    if (!resized && !changed && !forced) return;
    for (Component* component : object.components)
        if (Widget* widget = component->AsWidget(); widget && component->enabled) widget->Arrange(axis);
    for (Object* child : object.children) LayOut(*child, axis, false);
}

// Adds the size to the space between the anchors. With anchors at 0 and 1, a parent of 300 and a
// size of -20, the length is 280. A pivot of 0.5 then puts the start at -140, as the rectangle is
// measured from the pivot.
bool Layout::Resize(Object& object, Axis axis) {
    Placement& p = object.placement;
    Rect parent = object.parent ? object.parent->rect : world->canvas;
    float between = (Along(p.anchorMax, axis) - Along(p.anchorMin, axis)) * Length(parent, axis); // The space between the anchors.
    SizeFitter* fitter = FindEnabled<SizeFitter>(object.components);
    bool fitsContent = fitter && (axis == Axis::X ? fitter->x : fitter->y);
    // Adding the space between the anchors again must give the preferred length: 120 in a space of
    // 300 makes the size -180.
    if (fitsContent) Along(p.size, axis) = GetSizeHint(object, axis).preferred - between;
    float length = std::max(0.f, between + Along(p.size, axis));
    // Set before the comparison, because a new pivot moves the start even if the length stays the
    // same.
    Start(object.rect, axis) = -Along(p.pivot, axis) * length;
    if (Length(object.rect, axis) == length) return false;
    Length(object.rect, axis) = length;
    object.Redraw(Object::Moved);
    for (Component* component : object.components)
        if (component->AsWidget()) world->resized.push_back(component);
    return true;
}

bool Layout::CombineHints(const std::vector<Component*>& components, Axis axis, SizeHint& combined) {
    bool hasHint = false;
    for (Component* component : components) {
        Widget* widget = component->IsEnabled() ? component->AsWidget() : nullptr;
        SizeHint hint;
        if (!widget || !widget->Measure(axis, hint)) continue;
        // The largest value among the components wins: preferred lengths of 80 and 50 give 80.
        combined.least = std::max(combined.least, hint.least);
        combined.preferred = std::max(combined.preferred, hint.preferred);
        combined.grow = std::max(combined.grow, hint.grow);
        hasHint = true;
    }
    return hasHint;
}

// Negative sizes leave the measured hint alone. A width of 100 sets least and preferred to 100; a
// leastWidth of 40 then lowers least to 40, while one of 150 raises both to 150. The grow value is
// replaced in any case.
static void ApplyOverrides(const LayoutElement& element, Axis axis, SizeHint& hint) {
    float preferred = axis == Axis::X ? element.width : element.height;
    float least = axis == Axis::X ? element.leastWidth : element.leastHeight;
    if (preferred >= 0) {
        hint.least = preferred;
        hint.preferred = preferred;
        hint.isFixed = true;
    }
    if (least >= 0) hint.least = least;
    hint.preferred = std::max(hint.preferred, hint.least);
    hint.grow = axis == Axis::X ? element.grow : element.growY;
}

SizeHint Layout::GetSizeHint(Object& object, Axis axis) {
    SizeHint& hint = object.hints.hint[int(axis)];
    if (object.hints.measuredInPass[int(axis)] == world->measuringPass) return hint;
    // Noted before measuring, so that a request for the same object during its own measurement
    // returns instead of recursing.
    object.hints.measuredInPass[int(axis)] = world->measuringPass;
    hint = {};
    bool hasHint = CombineHints(object.components, axis, hint);
    LayoutElement* element = FindEnabled<LayoutElement>(object.components);
    if (element) ApplyOverrides(*element, axis, hint);
    else if (!hasHint) {
        float size = Along(object.placement.size, axis);
        hint = {.least = size, .preferred = size, .isFixed = true};
    }
    return hint;
}

void Layout::PlaceAlong(Object& child, Axis axis, float start, float size) {
    Placement& p = child.placement;
    Placement old = p;
    float startAnchor = axis == Axis::X ? 0 : 1;
    // With both anchors at one edge, the space between them is zero, and size alone is the length
    // that Resize computes.
    Along(p.anchorMin, axis) = startAnchor;
    Along(p.anchorMax, axis) = startAnchor;
    Along(p.size, axis) = size;
    // The position is that of the pivot. With start 10, size 40 and pivot 0.5, x is 30 and y is
    // -30, since y points upwards.
    if (axis == Axis::X) p.position.x = start + p.pivot.x * size;
    else p.position.y = -start - (1 - p.pivot.y) * size;
    if (!(p == old)) child.Redraw(Object::Moved);
}

} // namespace engine
