#include "engine/core/object.h"
#include "engine/core/describe.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace engine {

FIELDS(Placement, anchorMin, anchorMax, pivot, position, size, angles, scale);

// A callback is a handler: what it throws ends it alone.
template <class F> static void Call(Component& component, F callback) {
    try {
        callback();
    } catch (...) { LogFailure(&component); }
}

void Component::OnFrame() { wantsFrame = false; }
void Component::OnFixed() { wantsFixed = false; }
void Component::OnLate() { wantsLate = false; }

void Component::SetActive(bool active) const { object->SetActive(active); }
void Component::SetEnabled(bool on) {
    if (enabled == on) return;
    enabled = on;
    object->Touch(Object::Look);
    if (on) Wake();
    else if (running) running = false, Call(*this, [this] { OnDisable(); });
}
void Component::Wake() {
    if (!object->active) return;
    if (!awake) {
        awake = true;
        Call(*this, [this] { OnWake(); });
    }
    if (running || !enabled || !object->active) return; // it may have hidden itself
    running = true;
    Call(*this, [this] { OnEnable(); });
    if (!started) world->starting.push_back(this);
    else world->StepFromNowOn(*this);
}
void Component::Disable() { // with its object
    StopRoutines();
    if (!running) return;
    running = false;
    Call(*this, [this] { OnDisable(); });
}
void Component::Remove() {
    Disable();
    if (awake) Call(*this, [this] { OnDestroy(); });
    object->Touch(Object::Look);
    std::erase(object->components, this);
    object->removed.emplace_back(this); // lives as long as its object: a caller may stand in it
}
Component* Component::Find(const char* path, const TypeInfo& type) const {
    Ref<Object> found = object->Find(path);
    return found ? found->Get(type) : nullptr;
}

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
    if (!parent) throw Missing(typeid(Object));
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
    Leave();
    Join(to.Get());
    Refresh();
    if (keep == Keep::World) StandAt(before);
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
    if (!made) throw Missing(*type.id);
    made->object = this;
    components.push_back(made);
    Touch(Look);
    return made;
}
Component* Object::Add(const TypeInfo& type) {
    Component* made = Make(type);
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
    Leave();
    Join(nullptr);
    StandAt(at);
    Destroy();
}
void Object::KeepAlive() { Top().keptAlive = true; }

void World::RemoveDying() {
    while (!dying.empty() || orphans) {
        std::vector<Ref<Object>> due;
        due.swap(dying);
        for (Ref<Object> ref : due)
            if (Object* object = ref.Get()) object->End(); // it may have gone with its parent
        while (orphans) orphans->Wake(nullptr);
    }
}
void Object::End() {
    Leave();
    if (active) SetFlags(false), Sleep();
    Each(true, [](Component& component) {
        if (component.awake) Call(component, [&] { component.OnDestroy(); });
        component.EndAll(); // whoever waits here is told while all still stands
    });
    delete this;
}

// A live copy. References into the subtree point into the copy.
namespace {
struct Copying {
    std::unordered_map<const void*, Handle> copies; // of objects and components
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
    void Fill(void* to, const void* from, const TypeInfo& type) {
        if (type.base) Fill(to, from, type.base());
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
        object->placement = from.placement;
        object->activeSelf = from.activeSelf;
        if (parentOfCopy) object->parent = parentOfCopy, parentOfCopy->children.push_back(object), object->asleep = from.asleep;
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
    for (auto [twin, from] : made) copying.Fill(twin, from, from->GetType());
    for (auto [twin, from] : made) copying.Repoint(twin, from->GetType());
    root->Join(to.Get());
    root->Refresh();
    return root;
}

// Where it stands.
void Object::Touch(Change what) {
    if (!changes) world->touched.push_back(this);
    changes |= what;
    Redraw(what);
}
void Object::Redraw(Change what) {
    if (!world->settings.draws) return;
    if (!redraw) world->redrawn.push_back(this);
    redraw |= what;
}
void Object::Place(const Placement& to) {
    if (placement == to) return;
    placement = to;
    Touch(Moved);
}
void Object::SetPosition(Vec3 position) {
    Placement p = placement;
    p.position = position, Place(p);
}
void Object::SetSize(Vec2 size) {
    Placement p = placement;
    p.size = size, Place(p);
}
void Object::SetScale(Vec3 scale) {
    Placement p = placement;
    p.scale = scale, Place(p);
}
void Object::SetAngles(Vec3 angles) {
    Placement p = placement;
    p.angles = angles, Place(p);
}
void Object::Fill(Edges inset) {
    Placement p = placement;
    p.anchorMin = {0, 0}, p.anchorMax = {1, 1};
    p.size = {-inset.left - inset.right, -inset.top - inset.bottom};
    p.position = Vec2(inset.left + p.pivot.x * p.size.x, inset.bottom + p.pivot.y * p.size.y);
    Place(p);
}
Rect Object::GetRect() const {
    Layout::Settle();
    return rect;
}

// A turn out of the picture's plane shows as the narrower picture that it makes.
Affine Object::ToParent() const {
    const Placement& p = placement;
    Rect space = parent ? parent->rect : world->canvas;
    float x = space.x + (p.anchorMin.x + (p.anchorMax.x - p.anchorMin.x) * p.pivot.x) * space.width + p.position.x;
    float y = space.y + (p.anchorMin.y + (p.anchorMax.y - p.anchorMin.y) * p.pivot.y) * space.height + p.position.y;
    if (p.angles == Vec3()) return {p.scale.x, 0, 0, p.scale.y, x, y};
    constexpr float degree = 3.14159265f / 180;
    float sx = std::sin(p.angles.x * degree), cx = std::cos(p.angles.x * degree), sy = std::sin(p.angles.y * degree),
          cy = std::cos(p.angles.y * degree);
    float sz = std::sin(p.angles.z * degree), cz = std::cos(p.angles.z * degree);
    return {(cy * cz + sy * sx * sz) * p.scale.x, cx * sz * p.scale.x, (-cy * sz + sy * sx * cz) * p.scale.y, cx * cz * p.scale.y, x, y};
}
Affine Object::ToWorld() const {
    Layout::Settle();
    Affine all = ToParent();
    for (const Object* above = parent; above; above = above->parent) all = above->ToParent() * all;
    return all;
}
void Object::SetWorldPosition(Vec2 to) {
    Affine space = parent ? parent->ToWorld() : Affine();
    Vec2 now = ToParent() * Vec2(), wanted = space.Inverse() * to;
    SetPosition(placement.position + Vec3(wanted - now));
}
void Object::StandAt(const Affine& world) { // as well as a turn in the plane and a scale can say it
    Affine space = parent ? parent->ToWorld() : Affine();
    Affine local = space.Inverse() * world;
    Placement p = placement;
    p.scale = {std::hypot(local.a, local.b), std::hypot(local.c, local.d) * (local.a * local.d < local.b * local.c ? -1 : 1), p.scale.z};
    p.angles = {0, 0, std::atan2(local.b, local.a) * 180 / 3.14159265f};
    Place(p);
    SetWorldPosition({world.tx, world.ty});
}

// Guards.
Shown::Shown(Ref<Object> object) : object(object) { object->SetActive(true); }
Shown::~Shown() {
    if (object) object->SetActive(false);
}

Lifted::Lifted(Ref<Object> object, Ref<Object> onto)
    : object(object),
      home(object->IsRoot() ? nullptr : &object->Parent()),
      index(object->SiblingIndex()),
      placement(object->GetPlacement()) {
    object->SetParent(onto, Keep::World);
}
Lifted::~Lifted() {
    if (!object) return;
    if (!home) { // its screen has gone meanwhile
        object->Destroy();
        return;
    }
    object->SetParent(home);
    object->SetSiblingIndex(index);
    object->Place(placement);
}

} // namespace engine
