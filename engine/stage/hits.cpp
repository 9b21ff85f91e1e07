// Finds the objects that can be touched at a point. The tree's order is the order of drawing, so the last one found lies on top.
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "engine/ui/control.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include <algorithm>

namespace engine {

struct Input::HitTest {
    struct Hit {
        int order; // The sorting order of the object's canvas.
        Object* object;
    };

    std::vector<Hit> hits;

    // Adds the object and its children. The position is in the parent's coordinates.
    void Visit(Object& object, Vec2 position, int order) {
        if (!object.active) return;
        Vec2 local = object.ToParent().Inverse() * position;
        bool isClipped = false;
        for (Component* component : object.components) {
            if (!component->IsEnabled()) continue;
            const TypeInfo& type = component->GetType();
            if (&type == &Group::Type() && !static_cast<Group&>(*component).touchable) return;
            if (&type == &Canvas::Type()) {
                if (!static_cast<Canvas&>(*component).touchable) return;
                order += static_cast<Canvas&>(*component).order;
            }
            if (&type == &Clip::Type()) isClipped = !IsInside(object.rect, static_cast<Clip&>(*component).inset, local);
        }
        if (object.rect.Contains(local) && IsTouched(object, local)) hits.push_back({order, &object});
        if (isClipped) return;
        for (Object* child : object.children) Visit(*child, local, order);
    }

    static bool IsInside(const Rect& rect, const Edges& inset, Vec2 point) {
        bool isInsideAcross = point.x >= rect.x + inset.left && point.x < rect.Right() - inset.right;
        return isInsideAcross && point.y >= rect.y + inset.bottom && point.y < rect.Top() - inset.top;
    }

    // An object's graphics decide where it can be touched. A control or a list without graphics can be touched everywhere, also in the
    // gaps between its rows.
    static bool IsTouched(const Object& object, Vec2 point) {
        bool hasGraphic = false, isControl = false;
        for (Component* component : object.components) {
            if (!component->IsEnabled()) continue;
            const TypeInfo& type = component->GetType();
            if (type.Is(Graphic::Type())) {
                auto& graphic = static_cast<Graphic&>(*component);
                if (graphic.touchable && graphic.Hits(point)) return true;
                hasGraphic = true;
            } else {
                isControl |= type.Is(Control::Type()) || type.Is(ScrollView::Type());
            }
        }
        return isControl && !hasGraphic;
    }
};

std::vector<Ref<Object>> Input::HitsAt(Vec2 position) {
    Layout::Settle();
    HitTest test;
    for (Ref<Object> root : Stage::Roots()) test.Visit(*root, position, 0);
    std::ranges::stable_sort(test.hits, {}, &HitTest::Hit::order);
    std::vector<Ref<Object>> hits;
    for (auto hit = test.hits.rbegin(); hit != test.hits.rend(); ++hit) hits.push_back(hit->object);
    return hits;
}

bool Input::Reaches(const Object& object, Vec2 position) {
    std::vector<Ref<Object>> hits = HitsAt(position);
    for (const Object* hit = hits.empty() ? nullptr : hits.front().Get(); hit; hit = hit->IsRoot() ? nullptr : &hit->Parent())
        if (hit == &object) return true;
    return false;
}

} // namespace engine
