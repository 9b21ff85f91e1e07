/*
 * Keeps the tree of objects, in which each object owns its children and components through plain
 * pointers, and objects without a parent stand in world->roots. Create, SetParent and SetActive
 * call Refresh, which compares `active` with the object's own flag and its parent's state, and
 * wakes or disables the whole subtree if they differ. Destroy only queues an object; RemoveDying
 * empties that queue later, and the destructor then frees the subtree.
 */
#include "engine/core/object.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include <algorithm>
#include <utility>

namespace engine {

// The tree.
Ref<Object> Object::Create(std::string_view name, Ref<Object> parent) {
    Object* object = new Object(name);
    object->AttachTo(parent.Get());
    object->Refresh();
    return object;
}

Object::~Object() {
    // Their guards use their members, and perhaps the children. They may also remove further components.
    for (unsigned i = 0; i < removed.size(); ++i) removed[i]->EndAll();
    // A child leaves the list before it is deleted, so code that runs in its destructor cannot
    // reach it through this object.
    while (!children.empty()) {
        Object* last = children.back();
        children.pop_back();
        delete last;
    }
    // All components end before the first is deleted, because the guards of one may use another.
    for (Component* component : components) component->EndAll();
    while (!components.empty()) {
        delete components.back();
        components.pop_back();
    }
    removed.clear();
}

Object& Object::Parent() const {
    if (!parent) throw NullRefError(typeid(Object));
    return *parent;
}

Object& Object::Top() {
    Object* top = this;
    while (top->parent) top = top->parent;
    return *top;
}

// Leaves `active` as it was, so a caller that wants it to follow the new parent calls Refresh
// next.
void Object::AttachTo(Object* newParent) {
    parent = newParent;
    auto& siblings = parent ? parent->children : world->roots;
    siblings.push_back(this);
    Touch(Moved);
    if (parent) parent->Touch(Tree);
}

// For an object that is in no list, this searches the roots and removes nothing, so DestroyNow can
// call it twice.
void Object::Detach() {
    auto& siblings = parent ? parent->children : world->roots;
    std::erase(siblings, this);
    if (parent) parent->Touch(Tree);
    parent = nullptr;
}

void Object::SetParent(Ref<Object> newParent, Keep keep) {
    // The walk begins at the new parent itself, so an object is refused as its own parent too. A
    // cycle would make Top and the other walks up the tree endless.
    for (Object* ancestor = newParent.Get(); ancestor; ancestor = ancestor->parent)
        if (ancestor == this) return Log(LogLevel::Warning, name + " cannot stand below itself");
    // Read before Detach, because the transform depends on the old parent.
    Affine oldTransform = keep == Keep::World ? ToWorld() : Affine();
    Vec2 oldSize{rect.width, rect.height};
    Detach();
    AttachTo(newParent.Get());
    Refresh();
    if (keep == Keep::World) SetWorldTransform(oldTransform, oldSize);
}

Ref<Object> Object::Child(int index) const { return index >= 0 && index < ChildCount() ? children[index] : nullptr; }

std::vector<Ref<Object>> Object::Children() const { return {children.begin(), children.end()}; }

int Object::SiblingIndex() const {
    auto& siblings = parent ? parent->children : world->roots;
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
    auto& siblings = parent ? parent->children : world->roots;
    std::erase(siblings, this);
    // The index counts the siblings without this object. With 4 siblings in all, the huge index of
    // ToFront is clamped to 3, the end of the remaining list.
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
    if (parent) parent->Touch(Tree);
}

// Takes one part of the path at a time. From A, "../B//C" goes to A's parent, its child B and then
// C, since empty parts and "." are skipped. Each step takes the first child of that name and does
// not turn back to a later namesake. An empty path gives the object itself.
Ref<Object> Object::Find(std::string_view path) const {
    const Object* found = this;
    while (!path.empty()) {
        size_t slash = path.find('/');
        std::string_view step = path.substr(0, slash);
        path = slash == path.npos ? "" : path.substr(slash + 1);
        if (step.empty() || step == ".") continue;
        if (step == "..") {
            found = found->parent;
            if (!found) return {};
            continue;
        }
        auto child = std::ranges::find(found->children, step, &Object::name);
        if (child == found->children.end()) return {};
        found = *child;
    }
    return const_cast<Object*>(found);
}

Ref<Object> Object::FindDeep(std::string_view wanted) const {
    if (name == wanted) return const_cast<Object*>(this);
    for (Object* child : children)
        if (Ref<Object> found = child->FindDeep(wanted)) return found;
    return {};
}

Ref<Object> Object::FindRoot(std::string_view path) {
    if (path.starts_with('/')) path.remove_prefix(1);
    size_t slash = path.find('/');
    std::string_view rootName = path.substr(0, slash);
    // For "/Menu/Title" the root is "Menu" and Find gets "Title". Only the first root of that name
    // is searched.
    for (Object* root : world->roots)
        if (root->name == rootName) return slash == path.npos ? root : root->Find(path.substr(slash + 1));
    return {};
}

static void CollectTagged(Object& object, std::string_view tag, std::vector<Ref<Object>>& found) {
    // `active` is false below an inactive ancestor as well, so the whole branch can be skipped.
    if (!object.IsActive()) return;
    if (object.GetTag() == tag) found.push_back(&object);
    for (Ref<Object> child : object.Children()) CollectTagged(*child, tag, found);
}

std::vector<Ref<Object>> Object::FindTagged(std::string_view tag) {
    std::vector<Ref<Object>> found;
    // An empty tag would match every active object that has none.
    if (tag.empty()) return found;
    for (Object* root : world->roots) CollectTagged(*root, tag, found);
    return found;
}

// Activation. All flags in the subtree change before the first callback runs, so every callback sees the final state.
void Object::SetActive(bool on) {
    if (activeSelf == on) return;
    activeSelf = on;
    if (parent) parent->Touch(Tree);
    // Below an inactive ancestor this changes nothing yet. The new flag counts once the ancestor
    // wakes and SetActiveFlags comes by.
    Refresh();
}

void Object::Refresh() {
    bool on = IsActiveSelf() && (!parent || parent->active);
    if (on == active) return;
    Touch(Tree);
    if (on) Wake();
    else Sleep();
}

void Object::SetActiveFlags(bool on) {
    active = on;
    // A child that is switched off itself, or is a template, is passed over with all that is below
    // it, and so stays inactive.
    for (Object* child : children)
        if (child->IsActiveSelf()) child->SetActiveFlags(on);
}

// A callback or a guard may move, hide, show or remove whoever comes later, so these two list the components first.
void Object::Wake() {
    // The flags come first, since AllInChildren passes over inactive objects.
    SetActiveFlags(true);
    for (Ref<Component> component : AllInChildren<Component>())
        if (std::ranges::count(component->object->components, component.Get())) component->Wake();
}

void Object::Sleep() {
    // Listed while the flags are still set, because afterwards AllInChildren would find nothing.
    std::vector<Ref<Component>> shown = AllInChildren<Component>();
    SetActiveFlags(false);
    // An earlier callback may have made the object active again, and then its components stay
    // enabled.
    for (Ref<Component> component : shown)
        if (!component->object->active) component->Disable();
}

// Components.
Component* Object::Make(const TypeInfo& type) {
    auto* component = type.create ? static_cast<Component*>(type.create()) : nullptr;
    if (!component) throw NullRefError(*type.id);
    component->object = this;
    components.push_back(component);
    Touch(Appearance);
    return component;
}

Component* Object::Add(const TypeInfo& type) {
    Component* component = Make(type);
    // The members of each class end at one with a null name, and those of its base classes are
    // bound too. This happens before Wake, so that the first callback can use the fields.
    for (const TypeInfo* level = &type; level; level = level->Base())
        for (const Member* member = level->members; member->name; ++member) BindByPath(*component, *member);
    component->Wake();
    return component;
}

// Binds a field to the object or widget at its path, as a layout would.
void Object::BindByPath(Component& component, const Member& member) const {
    if (!*member.path) return;
    void* field = reinterpret_cast<char*>(&component) + member.offset;
    // A path that leads nowhere sets the field to null.
    if (member.shape.kind == Kind::Object) *static_cast<Ref<Object>*>(field) = Find(member.path);
    if (member.shape.kind == Kind::Widget) *static_cast<Ref<Component>*>(field) = component.Find(member.path, member.shape.type());
}

Component* Object::Get(const TypeInfo& type) const {
    for (Component* component : components)
        if (component->GetType().Is(type)) return component;
    return nullptr;
}

Component* Object::InChildren(const TypeInfo& type, bool inactiveToo) const {
    if (!active && !inactiveToo) return nullptr;
    if (Component* found = Get(type)) return found;
    for (Object* child : children)
        if (Component* found = child->InChildren(type, inactiveToo)) return found;
    return nullptr;
}

Component* Object::InParents(const TypeInfo& type) const {
    for (const Object* object = this; object; object = object->parent)
        if (Component* found = object->Get(type)) return found;
    return nullptr;
}

// Destruction.
void Object::Destroy() {
    // A second call changes nothing, so the queue holds an object once.
    if (dying) return;
    dying = true;
    world->dying.push_back(this);
}

void Object::DetachAndDestroy() {
    // Taken while the old parent still counts, and applied to the new root so that it keeps its
    // place on the screen. Refresh is not called after the move, because an object from an
    // inactive parent could then wake just before its end.
    Affine oldTransform = ToWorld();
    Vec2 oldSize{rect.width, rect.height};
    Detach();
    AttachTo(nullptr);
    SetWorldTransform(oldTransform, oldSize);
    Destroy();
}

void Object::KeepAlive() { Top().keptAlive = true; }

void World::RemoveDying() {
    while (!dying.empty() || orphans.First()) {
        // The list is swapped out first, because an OnDestroy may queue more objects while this
        // loop runs. The outer loop picks those up in the same call.
        for (Ref<Object> ref : std::exchange(dying, {})) {
            Object* object = ref.Get(); // Null if the object has been destroyed with its parent.
            if (object) object->DestroyNow();
        }
        while (Signal::Wait* orphan = orphans.First()) orphan->Wake(nullptr);
    }
}

void Object::DestroyNow() {
    Detach();
    if (active) Sleep();
    // Covers the descendants too, because the delete below frees them without a DestroyNow of
    // their own. Inactive objects are included, but only awake components get OnDestroy.
    Each(true, [](Component& component) {
        if (component.awake) component.Call(&Component::OnDestroy);
        component.EndAll(); // Waiting coroutines end while the whole object still exists.
    });
    Detach(); // An OnDestroy may have called DetachAndDestroy, which made the object a root again.
    delete this;
}

} // namespace engine
