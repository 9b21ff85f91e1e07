// A named place in the tree of a scene. The order of the tree is the order of drawing, touching and searching.
#pragma once
#include "engine/core/component.h"
#include "engine/core/geometry.h"
#include <memory>
#include <string_view>
#include <vector>

namespace engine {

struct Placement { // where an object stands in its parent
    RECORD(Placement)
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}; // parts of the parent's rectangle
    Vec2 pivot{0.5f, 0.5f}; // part of the own one
    Vec3 position; // of the pivot, from the anchors
    Vec2 size{100, 100}; // over and above the space between the anchors
    Vec3 angles; // in degrees
    Vec3 scale{1, 1, 1};
    bool operator==(const Placement&) const = default;
};

enum class Axis : bool { X, Y };
struct EnumName;
const EnumName* NamesOf(Axis);

struct SizeHint { // of an object in a row or column
    float least = 0, preferred = 0, grow = 0; // its part of the room that is left
    bool isFixed = false; // a size that was given, not one that its content asks for
};

struct SizeHints { // as last asked for, on each axis
    SizeHint hint[2];
    unsigned asked[2]{};
};

enum class Keep : bool { Local, World }; // what stays when the parent changes

class Object final : public RefTarget {
  public:
    static Ref<Object> Create(std::string_view name, Ref<Object> parent = {});

    // Names and the tree.
    const std::string& GetName() const { return name; }

    void SetName(std::string_view newName) { name = newName; }

    // A free text by which stories pick out objects; empty for most.
    const std::string& GetTag() const { return tag; }

    void SetTag(std::string_view newTag) { tag = newTag; }

    // Returns the active objects of the loaded scenes that have this tag, in the order of the tree.
    static std::vector<Ref<Object>> FindTagged(std::string_view tag);

    Object& Parent() const; // of a root: throws NullRefError

    bool IsRoot() const { return !parent; }

    Object& Top();
    void SetParent(Ref<Object> parent, Keep keep = Keep::Local); // becomes the last child

    int ChildCount() const { return int(children.size()); }

    Ref<Object> Child(int index) const; // none: no such child
    std::vector<Ref<Object>> Children() const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // beyond the last: the last

    void ToFront() { SetSiblingIndex(1 << 30); }

    Ref<Object> Find(std::string_view path) const; // "A/B/C", inactive ones too; none when there is no such child
    Ref<Object> FindDeep(std::string_view name) const; // the first in the tree's order, itself included
    static Ref<Object> FindRoot(std::string_view name); // in all loaded scenes

    // The two active states.
    void SetActive(bool active);

    bool IsActiveSelf() const { return activeSelf && !asleep; }

    bool IsActive() const { return active; } // with all its ancestors

    // Its components.
    template <class T> Ref<T> Get() const { return static_cast<T*>(Get(T::Type())); }

    template <class T> Ref<T> GetOrAdd() { return Get(T::Type()) ? Get<T>() : Add<T>(); }

    template <class T> Ref<T> Add() { return static_cast<T*>(Add(T::Type())); } // wakes inside the call

    template <class T, class F> Ref<T> Add(F fill) { // filled first, then woken
        T* made = static_cast<T*>(Make(T::Type()));
        fill(*made);
        static_cast<Component*>(made)->Wake();
        return made;
    }

    template <class T> Ref<T> InChildren(bool inactiveToo = false) const { return static_cast<T*>(InChildren(T::Type(), inactiveToo)); }

    template <class T> Ref<T> InParents() const { return static_cast<T*>(InParents(T::Type())); } // itself first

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

    template <class I> I* As() const { // a component by an interface; not to be kept
        for (Component* c : components)
            if (I* found = dynamic_cast<I*>(c)) return found;
        return nullptr;
    }

    // The end, and copies.
    void Destroy(); // stays as it is until the end of the frame; then its handles read as none
    void DetachAndDestroy(); // the parent's child count drops at once
    void KeepAlive(); // survives the change of scenes

    bool IsKeptAlive() const { return keptAlive; }

    Ref<Object> Copy(Ref<Object> parent) const { return Copy(parent, name + "(Clone)"); }

    Ref<Object> Copy(Ref<Object> parent, std::string_view name) const; // with all children and their present state

    // Its place. Sizes are right in the call after the one that changed them.
    const Placement& GetPlacement() const { return placement; }

    void Place(const Placement& placement);
    void SetPosition(Vec3 position);
    void SetSize(Vec2 size);
    void SetScale(Vec3 scale);
    void SetAngles(Vec3 angles);
    void FillParent(Edges inset = {}); // the whole parent
    Rect GetRect() const; // in its own terms: the pivot is (0, 0)

    Vec2 GetSize() const { return {GetRect().width, GetRect().height}; }

    Affine ToWorld() const; // from its own terms to canvas units of the screen

    Vec2 GetWorldPosition() const { return ToWorld() * Vec2(); }

    void SetWorldPosition(Vec2 position);

    Vec2 ToLocal(Vec2 world) const { return ToWorld().Inverse() * world; }

    // For the engine's own modules: what has changed since the screen was last settled.
    enum Change : unsigned char { Moved = 1, Tree = 2, Appearance = 4, SizeChanged = 8 };

    void Touch(Change what);
    void Redraw(Change what); // without laying out

  private:
    friend class Component;
    friend class Stage;
    friend class Template;
    friend class LayoutReader;
    friend class Screen;
    friend class Layout;
    friend class Input;
    friend class RowPool;
    friend class Shown;
    friend struct World;

    explicit Object(std::string_view name) : name(name) {}

    ~Object() override;
    Component* Get(const TypeInfo& type) const;
    Component* Add(const TypeInfo& type);
    Component* Make(const TypeInfo& type); // asleep
    Component* InChildren(const TypeInfo& type, bool inactiveToo) const;
    Component* InParents(const TypeInfo& type) const;

    template <class F> void Each(bool inactiveToo, F visit) const {
        if (!active && !inactiveToo) return;
        for (unsigned i = 0; i < components.size(); ++i) visit(*components[i]);
        for (unsigned i = 0; i < children.size(); ++i) children[i]->Each(inactiveToo, visit);
    }

    void Refresh(); // the second active state, after the first has changed
    void SetFlags(bool active);
    void Wake(); // what is shown now, parents first
    void Sleep();
    void Leave(); // its parent's list
    void Join(Object* parent);
    void End();
    Affine ToParent() const;
    void StandAt(const Affine& world, Vec2 size);

    std::string name, tag;
    Object* parent = nullptr;
    std::vector<Object*> children;
    std::vector<Component*> components;
    std::vector<std::unique_ptr<Component>> removed;
    Placement placement;
    Rect rect; // as last laid out
    SizeHints hints;
    unsigned char changes = 0, redraw = 0;
    unsigned shown = 0; // its place among what the screen keeps, if that still says so
    unsigned short showing = 0; // how many guards show it
    bool activeSelf = true, active = false, asleep = false /* a template */, dying = false, keptAlive = false;
};

class Shown { // an object that is shown while any of these lives
  public:
    [[nodiscard]] explicit Shown(Ref<Object> object);
    Shown(const Shown&) = delete;
    ~Shown();

  private:
    Ref<Object> object;
};

class Lifted { // out of its screen and onto another parent, at the same place; its own stays free until this guard goes
  public:
    [[nodiscard]] Lifted(Ref<Object> object, Ref<Object> onto);
    Lifted(const Lifted&) = delete;
    ~Lifted();

  private:
    Ref<Object> object, standIn;
    Placement placement;
};

} // namespace engine
