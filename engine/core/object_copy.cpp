#include "engine/core/describe.h"
#include "engine/core/object.h"
#include <unordered_map>

namespace engine {

// A live copy. References into the subtree point into the copy.
namespace {
struct Copying {
    std::unordered_map<const void*, Handle> copies; // This maps each original object and component to its copy.

    template <class T> void Point(void* field) {
        auto& ref = *static_cast<Ref<T>*>(field);
        auto copy = copies.find(ref.Get());
        if (copy != copies.end()) static_cast<Handle&>(ref) = copy->second;
    }

    void Repoint(void* value, const Shape& shape) {
        if (shape.kind == Kind::Object) Point<Object>(value);
        if (shape.kind == Kind::Widget) Point<Component>(value);
        if (shape.kind == Kind::Record) Repoint(value, shape.type());
        if (shape.items &&
            (shape.item->items || shape.item->kind == Kind::Object || shape.item->kind == Kind::Widget || shape.item->kind == Kind::Record))
            for (int i = shape.items->size(value); i--;) Repoint(shape.items->at(value, i), *shape.item);
    }

    void Repoint(void* value, const TypeInfo& type) {
        for (const Member* m = type.members; m->name; ++m)
            if (m->shape.copy) Repoint(static_cast<char*>(value) + m->offset, m->shape);
        if (type.base) Repoint(value, type.base());
    }

    void CopyFields(void* to, const void* from, const TypeInfo& type) {
        if (type.base) CopyFields(to, from, type.base());
        for (const Member* m = type.members; m->name; ++m)
            if (m->shape.copy) m->shape.copy(static_cast<char*>(to) + m->offset, static_cast<const char*>(from) + m->offset);
    }
};
} // namespace

Ref<Object> Object::Copy(Ref<Object> to, std::string_view newName) const {
    Copying copying;
    std::vector<std::pair<Component*, const Component*>> made;
    auto copy = [&](auto& copy, const Object& from, Object* parentOfCopy) -> Object* {
        Object* object = new Object(from.name);
        object->tag = from.tag;
        object->placement = from.placement;
        object->activeSelf = from.activeSelf;
        if (parentOfCopy) {
            object->parent = parentOfCopy;
            parentOfCopy->children.push_back(object);
            object->asleep = from.asleep;
        }
        object->Touch(Moved);
        copying.copies[&from] = object;
        for (const Component* component : from.components) {
            Component* twin = object->Make(component->GetType());
            twin->enabled = component->enabled;
            copying.copies[component] = twin;
            made.push_back({twin, component});
        }
        for (const Object* child : from.children)
            if (!child->dying) copy(copy, *child, object);
        return object;
    };
    Object* root = copy(copy, *this, nullptr);
    root->name = newName;
    for (auto [twin, from] : made) copying.CopyFields(twin, from, from->GetType());
    for (auto [twin, from] : made) copying.Repoint(twin, from->GetType());
    root->Join(to.Get());
    root->Refresh();
    return root;
}

} // namespace engine
