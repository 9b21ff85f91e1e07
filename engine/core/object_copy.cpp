/*
 * Copies an object tree in three passes: CopyTree makes the objects and components, CopyFields
 * copies the described members, and Redirect turns references to originals into references to
 * their copies. The passes share `copies` and `components`, so one ObjectCopier serves one copy.
 * Object::Copy then attaches the finished tree and lets it wake.
 */
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include <unordered_map>

namespace engine {

// Copies a subtree in its current state. References to objects and components inside the subtree point into the copy.
class ObjectCopier {
  public:
    Object* Copy(const Object& original) {
        Object* root = CopyTree(original, nullptr);
        for (auto [copy, from] : components) CopyFields(copy, from, from->GetType());
        for (auto [copy, from] : components) Redirect(copy, from->GetType());
        return root;
    }

  private:
    // Creates the objects and components. Their fields are copied once all of them exist.
    Object* CopyTree(const Object& from, Object* parent) {
        Object* object = new Object(from.name);
        object->tag = from.tag;
        object->placement = from.placement;
        object->activeSelf = from.activeSelf;
        // The topmost copy gets no parent here and is not put among the roots either. With
        // `active` still false, nothing wakes before Object::Copy has attached it.
        if (parent) {
            object->parent = parent;
            parent->children.push_back(object);
            object->isTemplate = from.isTemplate; // The copy of a template itself is an ordinary object.
        }
        object->Touch(Object::Moved);
        copies[&from] = object;
        for (const Component* component : from.components) {
            Component* copy = object->Make(component->GetType());
            copy->enabled = component->enabled;
            copies[component] = copy;
            components.push_back({copy, component});
        }
        for (const Object* child : from.children)
            if (!child->dying) CopyTree(*child, object);
        return object;
    }

    static void CopyFields(void* to, const void* from, const TypeInfo& type) {
        if (type.base) CopyFields(to, from, type.base());
        for (const Member* member = type.members; member->name; ++member) {
            // Without a copy function, a member keeps the value it got when the component was
            // made.
            if (!member->shape.copy) continue;
            member->shape.copy(static_cast<char*>(to) + member->offset, static_cast<const char*>(from) + member->offset);
        }
    }

    template <class T> void RedirectRef(void* field) {
        auto& ref = *static_cast<Ref<T>*>(field);
        // A component's reference to a child of its own object is redirected, while a null one, or
        // one to an object outside the subtree, has no entry and stays unchanged.
        auto copy = copies.find(ref.Get());
        if (copy != copies.end()) static_cast<Handle&>(ref) = copy->second;
    }

    static bool MayHoldRefs(const Shape& shape) {
        return shape.items || shape.kind == Kind::Object || shape.kind == Kind::Widget || shape.kind == Kind::Record;
    }

    void Redirect(void* value, const Shape& shape) {
        if (shape.kind == Kind::Object) RedirectRef<Object>(value);
        if (shape.kind == Kind::Widget) RedirectRef<Component>(value);
        if (shape.kind == Kind::Record) Redirect(value, shape.type());
        // Lists of plain values such as numbers are not walked, as they hold no references.
        if (!shape.items || !MayHoldRefs(*shape.item)) return;
        for (int i = shape.items->size(value) - 1; i >= 0; --i) Redirect(shape.items->at(value, i), *shape.item);
    }

    void Redirect(void* value, const TypeInfo& type) {
        for (const Member* member = type.members; member->name; ++member)
            if (member->shape.copy) Redirect(static_cast<char*>(value) + member->offset, member->shape);
        if (type.base) Redirect(value, type.base());
    }

    // Maps each original object and component to its copy.
    std::unordered_map<const void*, Handle> copies;
    std::vector<std::pair<Component*, const Component*>> components;
};

Ref<Object> Object::Copy(Ref<Object> newParent, std::string_view newName) const {
    Object* copy = ObjectCopier().Copy(*this);
    copy->name = newName;
    copy->AttachTo(newParent.Get());
    // By now the fields are filled in, so callbacks that run in here see a complete copy. The copy
    // of an object that was switched off stays inactive, since activeSelf was copied.
    copy->Refresh();
    return copy;
}

} // namespace engine
