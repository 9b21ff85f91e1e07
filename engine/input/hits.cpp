// What can be touched at a place. The tree's order is the order of drawing, so the last that is met lies on top.
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "engine/ui/control.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include <algorithm>

namespace engine {

struct Input::Search {
    struct Hit {
        int order; // This is the order of the object's canvas.
        Object* object;
    };

    std::vector<Hit> hits;

    // The place is in the parent's coordinates.
    void Visit(Object& object, Vec2 place, int order) {
        if (!object.active) return;
        Vec2 at = object.ToParent().Inverse() * place;
        bool isClipped = false;
        for (Component* component : object.components) {
            if (!component->IsEnabled()) continue;
            const TypeInfo& type = component->GetType();
            if (&type == &Group::Type() && !static_cast<Group&>(*component).touchable) return;
            if (&type == &Canvas::Type()) {
                if (!static_cast<Canvas&>(*component).touchable) return;
                order += static_cast<Canvas&>(*component).order;
            }
            if (&type == &Clip::Type()) isClipped = !IsInside(object.rect, static_cast<Clip&>(*component).inset, at);
        }
        if (object.rect.Contains(at) && IsTouched(object, at)) hits.push_back({order, &object});
        if (isClipped) return;
        for (Object* child : object.children) Visit(*child, at, order);
    }

    static bool IsInside(const Rect& r, const Edges& inset, Vec2 at) {
        return at.x >= r.x + inset.left && at.x < r.Right() - inset.right && at.y >= r.y + inset.bottom && at.y < r.Top() - inset.top;
    }

    // Its pictures decide. A control or a list that has none is touched all over: also in the gaps between its rows.
    static bool IsTouched(const Object& object, Vec2 at) {
        bool hasGraphic = false, isControl = false;
        for (Component* component : object.components) {
            if (!component->IsEnabled()) continue;
            const TypeInfo& type = component->GetType();
            if (type.Is(Graphic::Type())) {
                auto& graphic = static_cast<Graphic&>(*component);
                if (graphic.touchable && graphic.Hits(at)) return true;
                hasGraphic = true;
            } else {
                isControl |= type.Is(Control::Type()) || type.Is(ScrollView::Type());
            }
        }
        return isControl && !hasGraphic;
    }
};

std::vector<Ref<Object>> Input::HitsAt(Vec2 place) {
    Layout::Settle();
    Search search;
    for (Ref<Object> root : Stage::Roots()) search.Visit(*root, place, 0);
    std::stable_sort(search.hits.begin(), search.hits.end(), [](auto& a, auto& b) { return a.order < b.order; });
    std::vector<Ref<Object>> hits;
    for (auto hit = search.hits.rbegin(); hit != search.hits.rend(); ++hit) hits.push_back(hit->object);
    return hits;
}

} // namespace engine
