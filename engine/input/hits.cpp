// What can be touched at a place. The tree's order is the order of drawing, so the last that is met lies on top.
#include <algorithm>
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "engine/ui/control.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"

namespace engine {

struct Input::Search {
    struct Hit {
        int order; // of its canvas
        Object* object;
    };
    Vec2 place;
    std::vector<Hit> hits;

    void Visit(Object& object, const Affine& parent, int order) {
        if (!object.active) return;
        Affine space = parent * object.ToParent();
        Vec2 at = space.Inverse() * place;
        bool isInside = object.rect.Contains(at), isTouched = false, hasGraphic = false;
        for (Component* component : object.components) {
            if (!component->IsEnabled()) continue;
            const TypeInfo& type = component->GetType();
            if (type.Is(Graphic::Type())) {
                auto& graphic = static_cast<Graphic&>(*component);
                hasGraphic = true;
                isTouched |= isInside && graphic.touchable && graphic.Hits(at);
            } else if (&type == &Group::Type()) {
                if (!static_cast<Group&>(*component).touchable) return;
            } else if (&type == &Clip::Type()) {
                const Edges& inset = static_cast<Clip&>(*component).inset;
                const Rect& r = object.rect;
                if (!Rect{r.x + inset.left, r.y + inset.bottom, r.width - inset.left - inset.right, r.height - inset.top - inset.bottom}
                         .Contains(at))
                    return;
            } else if (&type == &Canvas::Type()) {
                auto& canvas = static_cast<Canvas&>(*component);
                if (!canvas.touchable) return;
                order = canvas.order;
            }
        }
        // What has no picture of its own is touched all over: the gaps between a list's rows, a button that is only its text.
        if (isInside && !hasGraphic)
            for (Component* component : object.components)
                isTouched |=
                    component->IsEnabled() && (component->GetType().Is(Control::Type()) || component->GetType().Is(ScrollView::Type()));
        if (isTouched) hits.push_back({order, &object});
        for (Object* child : object.children) Visit(*child, space, order);
    }
};

std::vector<Ref<Object>> Input::HitsAt(Vec2 place) {
    Layout::Settle();
    Search search{place, {}};
    for (Ref<Object> root : Stage::Roots()) search.Visit(*root, Affine(), 0);
    std::stable_sort(search.hits.begin(), search.hits.end(), [](auto& a, auto& b) { return a.order < b.order; });
    std::vector<Ref<Object>> hits;
    for (auto hit = search.hits.rbegin(); hit != search.hits.rend(); ++hit) hits.push_back(hit->object);
    return hits;
}

} // namespace engine
