// Fills the handles of a layout's components: their fields that refer to objects or to other components.
// That happens once the whole tree has been read, because a field may refer to an object further down.
#pragma once
#include "engine/core/describe.h"
#include "engine/scene/layout_file.h"
#include <unordered_map>

namespace engine {

// Refers to something that has fields: a component, or a record or list item inside it.
// List items are found by index, because they move in memory while their list grows.
struct FieldOwner {
    Component* component;
    // The path from the component inwards: members with the index of a list item, or -1 for a record.
    std::vector<std::pair<const Member*, int>> path = {};
    // Returns the present address.
    void* Find() const;
    // Returns the last item of this list.
    FieldOwner LastItem(const Member& list) const;
    FieldOwner Record(const Member& record) const;
};

// Returns the address of a member of the object at `owner`.
inline void* FieldOf(void* owner, const Member& member) { return static_cast<char*>(owner) + member.offset; }

class LayoutHandles {
  public:
    // Returns whether the shape is a handle or a list of handles.
    static bool IsHandle(const Shape& shape);
    // Notes that the field shall refer to the object or component at this path.
    void Add(FieldOwner owner, const Member& member, std::string path, pugi::xml_node element);
    // Adds the default paths of the fields that the layout has not bound.
    void AddDefaultPaths(Component& component, pugi::xml_node element);
    // Lets "@label" refer to the object, and to this component of it unless that is null. Returns false if the label is taken.
    bool AddLabel(const std::string& label, Object& object, Component* component);
    // Sets the field of `outer` that is described as Nested and takes the type of `inner`. Returns false if there is none.
    static bool Nest(Component& outer, Component& inner);
    // Fills all handles. Throws LayoutError.
    void ResolveAll(const LayoutFile& file) const;
    // Describes the first part that a component of this type would not find below an object. Returns an empty text if none is missing.
    static std::string MissingPart(const Object& object, const TypeInfo& type);

  private:
    struct PendingHandle {
        FieldOwner owner;
        const Member* member;
        std::string path;
        // The XML element to name in an error message.
        pugi::xml_node element;
    };

    struct LabelTarget {
        Object* object;
        Component* component;
    };

    // Returns false if the layout has no such object or component.
    bool Resolve(const PendingHandle& handle) const;
    bool ResolveList(const PendingHandle& handle, void* field) const;
    Handle Find(const Object& from, std::string_view path, const Shape& shape) const;

    std::vector<PendingHandle> pending;
    std::unordered_map<std::string, LabelTarget> labels;
};

} // namespace engine
