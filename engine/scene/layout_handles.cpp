#include "engine/scene/layout_handles.h"
#include "engine/core/object.h"
#include <algorithm>

namespace engine {

static void* FieldOf(void* whole, const Member& member) { return static_cast<char*>(whole) + member.offset; }

void* Filled::Find() const {
    void* whole = component;
    for (auto [member, index] : inside) {
        whole = FieldOf(whole, *member);
        if (index >= 0) whole = member->shape.items->at(whole, index);
    }
    return whole;
}

Filled Filled::Inside(const Member& record) const {
    Filled field = *this;
    field.inside.push_back({&record, -1});
    return field;
}

static bool IsNested(const Member& member) { return member.path == std::string_view(Nested); }

bool LayoutHandles::Nest(Component& outer, Component& inner) {
    for (const TypeInfo* type = &outer.GetType(); type; type = type->Base())
        for (const Member* m = type->members; m->name; ++m) {
            const Shape& wanted = m->shape.item ? *m->shape.item : m->shape;
            if (!IsNested(*m) || !inner.GetType().Is(wanted.type())) continue;
            void* field = FieldOf(&outer, *m);
            *static_cast<Handle*>(m->shape.items ? m->shape.items->add(field, "") : field) = &inner;
            return true;
        }
    return false;
}

bool LayoutHandles::AddLabel(const std::string& label, Object& object, Component* component) {
    return labels.try_emplace(label, Labelled{&object, component}).second;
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
            bool hasUsualPath = *m->path && IsHandle(m->shape) && !IsNested(*m);
            if (hasUsualPath && std::none_of(all.begin(), all.end(), isThis)) Add({&component}, *m, m->path, at);
        }
}

// Returns the object itself, or its component of this type.
static Handle FindIn(Ref<Object> object, const Shape& shape) {
    if (!object || shape.kind == Kind::Object) return object;
    for (Ref<Component> component : object->All())
        if (component->GetType().Is(shape.type())) return component;
    return {};
}

Handle LayoutHandles::Find(const Object& from, std::string_view path, const Shape& shape) const {
    if (!path.starts_with('@')) return FindIn(from.Find(path), shape);
    auto labelled = labels.find(std::string(path.substr(1)));
    if (labelled == labels.end()) return {};
    auto [object, component] = labelled->second;
    if (component && shape.kind == Kind::Widget && component->GetType().Is(shape.type())) return component;
    bool isWholeObject = !component || shape.kind == Kind::Object;
    return isWholeObject ? FindIn(object, shape) : Handle();
}

// A list has one for each child of its path that fits, or one for each of several paths or labels.
bool LayoutHandles::Resolve(const Wanted& wanted) const {
    const auto& [whole, member, path, at] = wanted;
    const Object& from = whole.component->GetObject();
    const Shape& shape = member->shape;
    void* field = FieldOf(whole.Find(), *member);
    auto fill = [&](Handle found) {
        if (found) *static_cast<Handle*>(shape.items ? shape.items->add(field, "") : field) = found;
        return bool(found);
    };
    if (shape.kind != Kind::List) return fill(Find(from, path, shape));
    if (path.find_first_of("|@") == path.npos) {
        Ref<Object> parent = from.Find(path);
        for (Ref<Object> child : parent ? parent->Children() : std::vector<Ref<Object>>()) fill(FindIn(child, *shape.item));
        return bool(parent);
    }
    for (std::string_view rest = path; !rest.empty();) {
        size_t bar = std::min(rest.find('|'), rest.size());
        if (!fill(Find(from, rest.substr(0, bar), *shape.item))) return false;
        rest.remove_prefix(std::min(bar + 1, rest.size()));
    }
    return true;
}

static std::string DescribeMissing(const TypeInfo& owner, const Member& member, const std::string& path) {
    const Shape& shape = member.shape.item ? *member.shape.item : member.shape;
    std::string what = shape.type ? shape.type().name : "object";
    return std::string(owner.name) + "." + member.name + ": no " + what + " at \"" + path + "\"";
}

void LayoutHandles::ResolveAll(const LayoutFile& file) const {
    for (const Wanted& one : all)
        if (!Resolve(one) && !one.member->optional)
            file.Fail(one.at, DescribeMissing(one.whole.component->GetType(), *one.member, one.path));
}

std::string LayoutHandles::MissingPart(const Object& object, const TypeInfo& owner) {
    for (const TypeInfo* type = &owner; type; type = type->Base())
        for (const Member* m = type->members; m->name; ++m) {
            bool isNeeded = *m->path && !m->optional && !IsNested(*m) && IsHandle(m->shape) && m->shape.kind != Kind::List;
            if (isNeeded && !FindIn(object.Find(m->path), m->shape)) return DescribeMissing(owner, *m, m->path);
        }
    return "";
}

} // namespace engine
