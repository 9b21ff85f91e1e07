// A named node in the tree of a scene. Drawing, hit testing and searching follow the order of the tree.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"
#include <memory>
#include <string_view>
#include <vector>

namespace engine {

// An object's position, size, rotation and scale in its parent.
struct Placement {
    RECORD(Placement)
    // The anchors are fractions of the parent's rectangle.
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};
    // The pivot is a fraction of the object's own rectangle.
    Vec2 pivot{0.5f, 0.5f};
    // The pivot's offset from the anchors.
    Vec3 position;
    // What is added to the space between the anchors.
    Vec2 size{100, 100};
    // The angles are in degrees.
    Vec3 angles;
    Vec3 scale{1, 1, 1};
    bool operator==(const Placement&) const = default;
};

enum class Axis : bool { X, Y };
struct EnumName;
struct Member;
const EnumName* NamesOf(Axis);

// The size that an object asks for in a row or column.
struct SizeHint {
    // `grow` is its share of the spare space.
    float least = 0, preferred = 0, grow = 0;
    // True for a size that was given, and false for one that follows from the content.
    bool isFixed = false;
};

// Caches an object's size hint on each axis.
struct SizeHints {
    SizeHint hint[2];
    // The number of the measuring pass in which each hint was computed.
    unsigned measuredInPass[2]{};
};

// Says which placement is kept when the parent changes.
enum class Keep : bool { Local, World };

class Object final : public RefTarget {
  public:
    static Ref<Object> Create(std::string_view name, Ref<Object> parent = {});

    // Names and the tree.
    const std::string& GetName() const { return name; }

    void SetName(std::string_view newName) { name = newName; }

    // Returns a free text by which stories find objects. Most objects have an empty one.
    const std::string& GetTag() const { return tag; }

    void SetTag(std::string_view newTag) { tag = newTag; }

    // Returns the active objects of the loaded scenes that have this tag, in the order of the tree.
    static std::vector<Ref<Object>> FindTagged(std::string_view tag);

    // Returns the parent. Throws NullRefError for a root.
    Object& Parent() const;

    bool IsRoot() const { return !parent; }

    Object& Top();
    // Makes this object the parent's last child.
    void SetParent(Ref<Object> parent, Keep keep = Keep::Local);

    int ChildCount() const { return int(children.size()); }

    // Returns the child at this index, or null.
    Ref<Object> Child(int index) const;
    std::vector<Ref<Object>> Children() const;
    int SiblingIndex() const;
    // Moves the object among its siblings. An index beyond the last makes it the last.
    void SetSiblingIndex(int index);

    void ToFront() { SetSiblingIndex(1 << 30); }

    // Returns the descendant at a path such as "A/B/C", even an inactive one, or null.
    Ref<Object> Find(std::string_view path) const;
    // Returns the first object of this name in depth-first order, this one included, or null.
    Ref<Object> FindDeep(std::string_view name) const;
    // Searches the roots of all loaded scenes.
    static Ref<Object> FindRoot(std::string_view name);

    // The two active states.
    void SetActive(bool active);

    bool IsActiveSelf() const { return activeSelf && !isTemplate; }

    // Returns whether this object and all its ancestors are active.
    bool IsActive() const { return active; }

    // Its components.
    template <class T> Ref<T> Get() const { return static_cast<T*>(Get(T::Type())); }

    template <class T> Ref<T> GetOrAdd() { return Get(T::Type()) ? Get<T>() : Add<T>(); }

    // Adds a component, which wakes inside this call.
    template <class T> Ref<T> Add() { return static_cast<T*>(Add(T::Type())); }

    // Adds a component, and lets the function fill it before it wakes.
    template <class T, class F> Ref<T> Add(F fill) {
        T* made = static_cast<T*>(Make(T::Type()));
        fill(*made);
        static_cast<Component*>(made)->Wake();
        return made;
    }

    template <class T> Ref<T> InChildren(bool inactiveToo = false) const { return static_cast<T*>(InChildren(T::Type(), inactiveToo)); }

    // Returns the nearest component of this class on this object or an ancestor, or null.
    template <class T> Ref<T> InParents() const { return static_cast<T*>(InParents(T::Type())); }

    template <class T> std::vector<Ref<T>> AllInChildren(bool inactiveToo = false) const {
        std::vector<Ref<T>> all;
        Each(inactiveToo, [&all](Component& c) {
            if (T* found = dynamic_cast<T*>(&c)) all.push_back(found);
        });
        return all;
    }

    std::vector<Ref<Component>> All() const { return {components.begin(), components.end()}; }

    // Returns its own components of one class, in order.
    template <class T> std::vector<Ref<T>> All() const {
        std::vector<Ref<T>> all;
        for (Component* component : components)
            if (T* found = dynamic_cast<T*>(component)) all.push_back(found);
        return all;
    }

    // Returns the component that implements this interface, or null. Do not keep the pointer.
    template <class I> I* As() const {
        for (Component* c : components)
            if (I* found = dynamic_cast<I*>(c)) return found;
        return nullptr;
    }

    // Destroying and copying.

    // Destroys the object at the end of the frame. From then on, its handles read as null.
    void Destroy();
    // Destroys the object as Destroy does, but takes it out of its parent at once.
    void DetachAndDestroy();
    // Lets the object survive scene changes.
    void KeepAlive();

    bool IsKeptAlive() const { return keptAlive; }

    Ref<Object> Copy(Ref<Object> parent) const { return Copy(parent, name + "(Clone)"); }

    // Copies the object with all its descendants, in their current state.
    Ref<Object> Copy(Ref<Object> parent, std::string_view name) const;

    // Its placement. A size that is read right after a change is up to date, because reading settles the layout.
    const Placement& GetPlacement() const { return placement; }

    void Place(const Placement& placement);
    void SetPosition(Vec3 position);
    void SetSize(Vec2 size);
    void SetScale(Vec3 scale);
    void SetAngles(Vec3 angles);
    // Stretches the object over its parent.
    void FillParent(Edges inset = {});
    // Returns the rectangle in local coordinates, where the pivot is (0, 0).
    Rect GetRect() const;

    Vec2 GetSize() const { return {GetRect().width, GetRect().height}; }

    // Returns the transform from local coordinates to the screen's canvas units.
    Affine ToWorld() const;

    Vec2 GetWorldPosition() const { return ToWorld() * Vec2(); }

    void SetWorldPosition(Vec2 position);

    Vec2 ToLocal(Vec2 world) const { return ToWorld().Inverse() * world; }

    // For the engine's own modules: what has changed since the screen was last settled.
    enum Change : unsigned char { Moved = 1, Tree = 2, Appearance = 4, SizeChanged = 8 };

    // Marks the object for a new layout, and for drawing.
    void Touch(Change change);
    // Marks the object for drawing, without a new layout.
    void Redraw(Change change);

  private:
    friend class Component;
    friend class Stage;
    friend class Template;
    friend class LayoutReader;
    friend class PlacementReader;
    friend class Screen;
    friend class Layout;
    friend class Input;
    friend class RowPool;
    friend class ObjectCopier;
    friend class Shown;
    friend struct World;

    explicit Object(std::string_view name) : name(name) {}

    ~Object() override;
    Component* Get(const TypeInfo& type) const;
    Component* Add(const TypeInfo& type);
    // Creates a component that has not woken yet.
    Component* Make(const TypeInfo& type);

    // Returns the component of this class. If there is none, it is made, and has not woken yet.
    template <class T> T& GetOrMake() {
        if (Ref<T> existing = Get<T>()) return *existing;
        return static_cast<T&>(*Make(T::Type()));
    }

    void BindByPath(Component& component, const Member& member) const;
    Component* InChildren(const TypeInfo& type, bool inactiveToo) const;
    Component* InParents(const TypeInfo& type) const;

    template <class F> void Each(bool inactiveToo, F visit) const {
        if (!active && !inactiveToo) return;
        for (unsigned i = 0; i < components.size(); ++i) visit(*components[i]);
        for (unsigned i = 0; i < children.size(); ++i) children[i]->Each(inactiveToo, visit);
    }

    // Updates `active` after `activeSelf` has changed here or in an ancestor.
    void Refresh();
    void SetActiveFlags(bool active);
    // Wakes what has become active, parents first.
    void Wake();
    // Disables what has become inactive, parents first.
    void Sleep();
    // Makes the object the parent's last child, or a root if the parent is null.
    void AttachTo(Object* newParent);
    // Removes the object from its parent's children, or from the roots.
    void Detach();
    // Destroys the object inside this call.
    void DestroyNow();
    // Returns the transform from local coordinates to the parent's.
    Affine ToParent() const;
    // Gives the object this size and this transform to world coordinates.
    void SetWorldTransform(const Affine& toWorld, Vec2 size);

    std::string name, tag;
    Object* parent = nullptr;
    std::vector<Object*> children;
    std::vector<Component*> components;
    // Removed components live as long as the object, because one of their functions may be running.
    std::vector<std::unique_ptr<Component>> removed;
    Placement placement;
    // The result of the last layout.
    Rect rect;
    SizeHints hints;
    // Combinations of Change: since the last layout, and since the last picture.
    unsigned char changes = 0, redraw = 0;
    // The object's index in the screen's list, which may have been reused since.
    unsigned shown = 0;
    // Counts the Shown guards.
    unsigned short showing = 0;
    bool activeSelf = true, active = false;
    // A template is never active; only its copies are.
    bool isTemplate = false;
    bool dying = false, keptAlive = false;
};

// Keeps an object active for as long as any guard for it lives.
class Shown {
  public:
    [[nodiscard]] explicit Shown(Ref<Object> object);
    Shown(const Shown&) = delete;
    ~Shown();

  private:
    Ref<Object> object;
};

// Moves an object to another parent without moving it on the screen. Its old slot stays free, and the guard's destructor puts it back.
class Lifted {
  public:
    [[nodiscard]] Lifted(Ref<Object> object, Ref<Object> newParent);
    Lifted(const Lifted&) = delete;
    ~Lifted();

  private:
    Ref<Object> object, standIn;
    Placement placement;
};

} // namespace engine
