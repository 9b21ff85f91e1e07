// The fields of a layout's components that hold objects and other components. They are filled when all of it stands.
#pragma once
#include "engine/core/describe.h"
#include "engine/scene/layout_file.h"
#include <unordered_map>

namespace engine {

struct Filled { // a component, or an item of its lists, which still move while they grow
    Component* component;
    std::vector<std::pair<const Member*, int>> inside = {}; // lists and records (index -1), each inside the one before
    void* Find() const;
    Filled Last(const Member& list) const; // item of this list
    Filled Inside(const Member& record) const;
};

class LayoutHandles {
  public:
    static bool IsHandle(const Shape& shape); // or a list of them
    void Add(Filled whole, const Member& member, std::string path, pugi::xml_node at);
    void AddUsual(Component& component, pugi::xml_node at); // for those that nothing was added for
    // Lets "@label" name an object, and before all its other components the given one. It returns false for a label that is taken.
    bool AddLabel(const std::string& label, Object& object, Component* component);
    // Hands a component to the field of `outer` that is described as Nested and takes its type. It returns false if there is none.
    static bool Nest(Component& outer, Component& inner);
    void ResolveAll(const LayoutFile& file) const; // throws LayoutError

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

    bool Resolve(const Wanted& wanted) const; // false: there is no such thing
    Handle Find(const Object& from, std::string_view path, const Shape& shape) const;

    std::vector<Wanted> all;
    std::unordered_map<std::string, Labelled> labels;
};

} // namespace engine
