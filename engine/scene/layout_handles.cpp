#include "engine/scene/layout_handles.h"
#include "engine/core/object.h"
#include <algorithm>

namespace engine {

void* FieldOwner::Find() const {
    void* address = component;
    for (auto [member, index] : path) {
        address = FieldOf(address, *member);
        if (index >= 0) address = member->shape.items->at(address, index);
    }
    return address;
}

FieldOwner FieldOwner::Record(const Member& record) const {
    FieldOwner inner = *this;
    inner.path.push_back({&record, -1});
    return inner;
}

FieldOwner FieldOwner::LastItem(const Member& list) const {
    FieldOwner item = *this;
    int count = list.shape.items->size(FieldOf(Find(), list));
    item.path.push_back({&list, count - 1});
    return item;
}

// Sets a handle, or appends to a list of handles.
static void SetOrAppend(void* field, const Shape& shape, const Handle& target) {
    void* handle = shape.items ? shape.items->add(field, "") : field;
    *static_cast<Handle*>(handle) = target;
}

static bool IsNested(const Member& member) { return member.path == std::string_view(Nested); }

bool LayoutHandles::Nest(Component& outer, Component& inner) {
    for (const TypeInfo* type = &outer.GetType(); type; type = type->Base())
        for (const Member* m = type->members; m->name; ++m) {
            const Shape& target = m->shape.item ? *m->shape.item : m->shape;
            if (!IsNested(*m) || !inner.GetType().Is(target.type())) continue;
            SetOrAppend(FieldOf(&outer, *m), m->shape, &inner);
            return true;
        }
    return false;
}

bool LayoutHandles::AddLabel(const std::string& label, Object& object, Component* component) {
    return labels.try_emplace(label, LabelTarget{&object, component}).second;
}

bool LayoutHandles::IsHandle(const Shape& shape) {
    if (shape.kind == Kind::List) return IsHandle(*shape.item);
    return shape.kind == Kind::Object || shape.kind == Kind::Widget;
}

void LayoutHandles::Add(FieldOwner owner, const Member& member, std::string path, pugi::xml_node element) {
    pending.push_back({std::move(owner), &member, std::move(path), element});
}

void LayoutHandles::AddDefaultPaths(Component& component, pugi::xml_node element) {
    for (const TypeInfo* type = &component.GetType(); type; type = type->Base())
        for (const Member* m = type->members; m->name; ++m) {
            bool hasDefaultPath = *m->path && IsHandle(m->shape) && !IsNested(*m);
            if (!hasDefaultPath) continue;
            auto isThisField = [&](const PendingHandle& handle) { return handle.owner.component == &component && handle.member == m; };
            bool isBound = std::any_of(pending.begin(), pending.end(), isThisField);
            if (!isBound) Add({&component}, *m, m->path, element);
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
    auto label = labels.find(std::string(path.substr(1)));
    if (label == labels.end()) return {};
    auto [object, component] = label->second;
    if (component && shape.kind == Kind::Widget && component->GetType().Is(shape.type())) return component;
    bool isWholeObject = !component || shape.kind == Kind::Object;
    return isWholeObject ? FindIn(object, shape) : Handle();
}

bool LayoutHandles::Resolve(const PendingHandle& handle) const {
    const Shape& shape = handle.member->shape;
    void* field = FieldOf(handle.owner.Find(), *handle.member);
    if (shape.kind == Kind::List) return ResolveList(handle, field);
    Handle found = Find(handle.owner.component->GetObject(), handle.path, shape);
    if (found) SetOrAppend(field, shape, found);
    return bool(found);
}

// A single path fills the list with all matching children of that object. Paths and labels separated by "|" add one item each.
bool LayoutHandles::ResolveList(const PendingHandle& handle, void* field) const {
    const Object& from = handle.owner.component->GetObject();
    const Shape& list = handle.member->shape;
    if (handle.path.find_first_of("|@") == handle.path.npos) {
        Ref<Object> parent = from.Find(handle.path);
        if (!parent) return false;
        for (Ref<Object> child : parent->Children())
            if (Handle found = FindIn(child, *list.item)) SetOrAppend(field, list, found);
        return true;
    }
    for (std::string_view rest = handle.path; !rest.empty();) {
        size_t bar = std::min(rest.find('|'), rest.size());
        Handle found = Find(from, rest.substr(0, bar), *list.item);
        if (!found) return false;
        SetOrAppend(field, list, found);
        rest.remove_prefix(std::min(bar + 1, rest.size()));
    }
    return true;
}

static std::string DescribeMissing(const TypeInfo& owner, const Member& member, const std::string& path) {
    const Shape& shape = member.shape.item ? *member.shape.item : member.shape;
    std::string target = shape.type ? shape.type().name : "object";
    return std::string(owner.name) + "." + member.name + ": no " + target + " at \"" + path + "\"";
}

void LayoutHandles::ResolveAll(const LayoutFile& file) const {
    for (const PendingHandle& handle : pending)
        if (!Resolve(handle) && !handle.member->optional)
            file.Fail(handle.element, DescribeMissing(handle.owner.component->GetType(), *handle.member, handle.path));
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
