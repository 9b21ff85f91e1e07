#include "engine/core/object.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include <algorithm>

namespace engine {

// The tree.
Ref<Object> Object::Create(std::string_view name, Ref<Object> parent) {
    Object* made = new Object(name);
    made->Join(parent.Get());
    made->Refresh();
    return made;
}

Object::~Object() {
    while (!children.empty()) {
        Object* last = children.back();
        children.pop_back();
        delete last;
    }
    for (Component* component : components) component->EndAll();
    for (; !components.empty(); components.pop_back()) delete components.back();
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

void Object::Join(Object* to) {
    parent = to;
    (to ? to->children : world->roots).push_back(this);
    Touch(Moved);
    if (to) to->Touch(Tree);
}

void Object::Leave() {
    std::erase(parent ? parent->children : world->roots, this);
    if (parent) parent->Touch(Tree);
    parent = nullptr;
}

void Object::SetParent(Ref<Object> to, Keep keep) {
    for (Object* above = to.Get(); above; above = above->parent)
        if (above == this) return Log(LogLevel::Warning, name + " cannot stand below itself");
    Affine before = keep == Keep::World ? ToWorld() : Affine();
    Vec2 size{rect.width, rect.height};
    Leave();
    Join(to.Get());
    Refresh();
    if (keep == Keep::World) StandAt(before, size);
}

Ref<Object> Object::Child(int index) const { return index >= 0 && index < ChildCount() ? children[index] : nullptr; }

std::vector<Ref<Object>> Object::Children() const { return {children.begin(), children.end()}; }

int Object::SiblingIndex() const {
    auto& all = parent ? parent->children : world->roots;
    return int(std::find(all.begin(), all.end(), this) - all.begin());
}

void Object::SetSiblingIndex(int index) {
    auto& all = parent ? parent->children : world->roots;
    std::erase(all, this);
    all.insert(all.begin() + std::clamp(index, 0, int(all.size())), this);
    if (parent) parent->Touch(Tree);
}

Ref<Object> Object::Find(std::string_view path) const {
    const Object* at = this;
    while (!path.empty()) {
        size_t slash = path.find('/');
        std::string_view step = path.substr(0, slash);
        path = slash == path.npos ? "" : path.substr(slash + 1);
        if (step.empty() || step == ".") continue;
        if (step == "..") {
            at = at->parent;
            if (!at) return {};
            continue;
        }
        auto child = std::find_if(at->children.begin(), at->children.end(), [step](Object* c) { return c->name == step; });
        if (child == at->children.end()) return {};
        at = *child;
    }
    return const_cast<Object*>(at);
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
    for (Object* root : world->roots)
        if (root->name == path.substr(0, slash)) return slash == path.npos ? root : root->Find(path.substr(slash + 1));
    return {};
}

static void CollectTagged(Object& object, std::string_view tag, std::vector<Ref<Object>>& found) {
    if (!object.IsActive()) return;
    if (object.GetTag() == tag) found.push_back(&object);
    for (Ref<Object> child : object.Children()) CollectTagged(*child, tag, found);
}

std::vector<Ref<Object>> Object::FindTagged(std::string_view tag) {
    std::vector<Ref<Object>> found;
    if (tag.empty()) return found;
    for (Object* root : world->roots) CollectTagged(*root, tag, found);
    return found;
}

// Activity. First every flag below, then the callbacks, parents first: each sees the others as they will be.
void Object::SetActive(bool on) {
    if (activeSelf == on) return;
    activeSelf = on;
    if (parent) parent->Touch(Tree);
    Refresh();
}

void Object::Refresh() {
    bool on = IsActiveSelf() && (!parent || parent->active);
    if (on == active) return;
    SetFlags(on);
    Touch(Tree);
    if (on) Wake();
    else Sleep();
}

void Object::SetFlags(bool on) {
    active = on;
    for (Object* child : children)
        if (child->IsActiveSelf()) child->SetFlags(on);
}

void Object::Wake() {
    for (unsigned i = 0; i < components.size(); ++i) components[i]->Wake();
    for (unsigned i = 0; i < children.size(); ++i)
        if (children[i]->active) children[i]->Wake();
}

void Object::Sleep() {
    for (unsigned i = 0; i < components.size(); ++i) components[i]->Disable();
    for (unsigned i = 0; i < children.size(); ++i)
        if (children[i]->IsActiveSelf()) children[i]->Sleep();
}

// Components.
Component* Object::Make(const TypeInfo& type) {
    auto* made = type.create ? static_cast<Component*>(type.create()) : nullptr;
    if (!made) throw NullRefError(*type.id);
    made->object = this;
    components.push_back(made);
    Touch(Appearance);
    return made;
}

Component* Object::Add(const TypeInfo& type) {
    Component* made = Make(type);
    for (const TypeInfo* t = &type; t; t = t->Base())
        for (const Member* m = t->members; m->name; ++m) { // Widgets are bound by their paths, as a layout would bind them.
            void* field = reinterpret_cast<char*>(made) + m->offset;
            if (!*m->path) continue;
            if (m->shape.kind == Kind::Object) *static_cast<Ref<Object>*>(field) = Find(m->path);
            if (m->shape.kind == Kind::Widget) *static_cast<Ref<Component>*>(field) = made->Find(m->path, m->shape.type());
        }
    made->Wake();
    return made;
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
    for (const Object* at = this; at; at = at->parent)
        if (Component* found = at->Get(type)) return found;
    return nullptr;
}

// The end.
void Object::Destroy() {
    if (dying) return;
    dying = true;
    world->dying.push_back(this);
}

void Object::DetachAndDestroy() {
    Affine at = ToWorld();
    Vec2 size{rect.width, rect.height};
    Leave();
    Join(nullptr);
    StandAt(at, size);
    Destroy();
}

void Object::KeepAlive() { Top().keptAlive = true; }

void World::RemoveDying() {
    while (!dying.empty() || orphans.First()) {
        std::vector<Ref<Object>> due;
        due.swap(dying);
        for (Ref<Object> ref : due)
            if (Object* object = ref.Get()) object->End(); // An object may have gone with its parent.
        while (Signal::Wait* orphan = orphans.First()) orphan->Wake(nullptr);
    }
}

void Object::End() {
    Leave();
    if (active) {
        SetFlags(false);
        Sleep();
    }
    Each(true, [](Component& component) {
        if (component.awake) component.Call(&Component::OnDestroy);
        component.EndAll(); // Waiting coroutines end while the whole object still exists.
    });
    Leave(); // An OnDestroy may have detached the object, which made it a root.
    delete this;
}

} // namespace engine
