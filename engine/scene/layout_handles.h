// The fields of a layout's components that hold objects and other components. They are filled when all of it stands.
#pragma once
#include "engine/core/describe.h"
#include "engine/scene/layout_file.h"
#include <unordered_map>

namespace engine {

// Refers to a component, or to an item of its lists. Items are named by index, since they move while their list grows.
struct Filled {
    Component* component;
    // This is the way down through lists and records (index -1), each inside the one before.
    std::vector<std::pair<const Member*, int>> inside = {};
    void* Find() const;
    // Returns the last item of this list.
    Filled Last(const Member& list) const;
    Filled Inside(const Member& record) const;
};

class LayoutHandles {
  public:
    // Returns whether the shape is a handle or a list of handles.
    static bool IsHandle(const Shape& shape);
    void Add(Filled whole, const Member& member, std::string path, pugi::xml_node at);
    // Adds the default paths of the fields that the layout has not bound.
    void AddUsual(Component& component, pugi::xml_node at);
    // Lets "@label" name an object, and before all its other components the given one. It returns false for a label that is taken.
    bool AddLabel(const std::string& label, Object& object, Component* component);
    // Hands a component to the field of `outer` that is described as Nested and takes its type. It returns false if there is none.
    static bool Nest(Component& outer, Component& inner);
    // Fills all handles. Throws LayoutError.
    void ResolveAll(const LayoutFile& file) const;
    // Describes the first part that a component of this type would not find below an object. It is empty if none is missing.
    static std::string MissingPart(const Object& object, const TypeInfo& type);

  private:
    struct Wanted {
        Filled whole;
        const Member* member;
        std::string path;
        pugi::xml_node at;
    };

    struct Labelled {
        Object* object;
        Component* component;
    };

    // Returns false if the layout has no such object or component.
    bool Resolve(const Wanted& wanted) const;
    Handle Find(const Object& from, std::string_view path, const Shape& shape) const;

    std::vector<Wanted> all;
    std::unordered_map<std::string, Labelled> labels;
};

} // namespace engine
