#include "engine/scene/layout_handles.h"
#include "engine/core/object.h"
#include <algorithm>

namespace engine {

static void* FieldOf(void* whole, const Member& member) { return static_cast<char*>(whole) + member.offset; }

void* Filled::Find() const {
    void* whole = component;
    for (auto [list, index] : inside) whole = list->shape.items->at(FieldOf(whole, *list), index);
    return whole;
}

Filled Filled::Last(const Member& list) const {
    Filled item = *this;
    item.inside.push_back({&list, list.shape.items->size(FieldOf(Find(), list)) - 1});
    return item;
}

bool LayoutHandles::IsHandle(const Shape& shape) {
    if (shape.kind == Kind::List) return IsHandle(*shape.item);
    return shape.kind == Kind::Object || shape.kind == Kind::Widget;
}

void LayoutHandles::Add(Filled whole, const Member& member, std::string path, pugi::xml_node at) {
    all.push_back({std::move(whole), &member, std::move(path), at});
}

void LayoutHandles::AddUsual(Component& component, pugi::xml_node at) {
    for (const TypeInfo* type = &component.GetType(); type; type = type->Base())
        for (const Member* m = type->members; m->name; ++m) {
            auto isThis = [&](const Wanted& one) { return one.whole.component == &component && one.member == m; };
            if (*m->path && IsHandle(m->shape) && std::none_of(all.begin(), all.end(), isThis)) Add({&component}, *m, m->path, at);
        }
}

static Handle FindIn(Ref<Object> object, const Shape& shape) { // itself, or its component of this type
    if (!object || shape.kind == Kind::Object) return object;
    for (Ref<Component> component : object->All())
        if (component->GetType().Is(shape.type())) return component;
    return {};
}

// A list has one for each child of its path that fits, or one for each of several paths.
bool LayoutHandles::Wanted::Resolve() const {
    const Object& from = whole.component->GetObject();
    const Shape& shape = member->shape;
    void* field = FieldOf(whole.Find(), *member);
    auto fill = [](void* to, Handle found) {
        if (found) *static_cast<Handle*>(to) = found;
        return bool(found);
    };
    if (shape.kind != Kind::List) return fill(field, FindIn(from.Find(path), shape));
    auto add = [&](Ref<Object> object) {
        Handle found = FindIn(object, *shape.item);
        return found && fill(shape.items->add(field, ""), found);
    };
    if (path.find('|') == path.npos) {
        Ref<Object> parent = from.Find(path);
        for (Ref<Object> child : parent ? parent->Children() : std::vector<Ref<Object>>()) add(child);
        return bool(parent);
    }
    for (std::string_view rest = path; !rest.empty();) {
        size_t bar = std::min(rest.find('|'), rest.size());
        if (!add(from.Find(rest.substr(0, bar)))) return false;
        rest.remove_prefix(std::min(bar + 1, rest.size()));
    }
    return true;
}

void LayoutHandles::ResolveAll(const LayoutFile& file) const {
    for (const Wanted& one : all) {
        if (one.Resolve() || one.member->optional) continue;
        const Shape& shape = one.member->shape.item ? *one.member->shape.item : one.member->shape;
        std::string what = shape.type ? shape.type().name : "object";
        file.Fail(one.at,
                  std::string(one.whole.component->GetType().name) + "." + one.member->name + ": no " + what + " at \"" + one.path + "\"");
    }
}

} // namespace engine
