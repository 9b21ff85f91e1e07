// The fields of a layout's components that hold objects and other components. They are filled when all of it stands.
#pragma once
#include "engine/core/describe.h"
#include "engine/scene/layout_file.h"

namespace engine {

struct Filled { // a component, or an item of its lists, which still move while they grow
    Component* component;
    std::vector<std::pair<const Member*, int>> inside = {}; // lists, each in the item of the one before
    void* Find() const;
    Filled Last(const Member& list) const; // item of this list
};

class LayoutHandles {
  public:
    static bool IsHandle(const Shape& shape); // or a list of them
    void Add(Filled whole, const Member& member, std::string path, pugi::xml_node at);
    void AddUsual(Component& component, pugi::xml_node at); // for those that nothing was added for
    void ResolveAll(const LayoutFile& file) const; // throws LayoutError

  private:
    struct Wanted {
        Filled whole;
        const Member* member;
        std::string path;
        pugi::xml_node at;
        bool Resolve() const; // false: there is no such thing
    };

    std::vector<Wanted> all;
};

} // namespace engine
