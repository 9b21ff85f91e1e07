// Turns the XML of a layout into an object tree that sleeps. Every mistake is told with its file and line.
#pragma once
#include "engine/core/object.h"
#include <map>
#include <pugixml.hpp>
#include <string>

namespace engine {

struct Member;
struct Shape;

class Styles : public Singleton<Styles> { // the one style sheet: named colours, and named sets of attributes
  public:
    Styles();
    using Attributes = std::vector<std::pair<std::string, std::string>>;
    const Attributes* Find(std::string_view style) const;
    std::string_view Color(std::string_view name) const; // a name that is none: as it stands

  private:
    std::map<std::string, Attributes, std::less<>> styles;
    std::map<std::string, std::string, std::less<>> colors;
};

class LayoutReader {
  public:
    LayoutReader(std::string file, std::string_view xml); // throws LayoutError
    Object* Read();                                       // asleep, and without a parent

  private:
    using Attributes = Styles::Attributes;
    struct Binding { // a field that holds a handle: filled when the whole tree stands
        Component* component;
        const Member* member;
        std::string path;
        pugi::xml_node at;
    };
    LayoutReader(const LayoutReader& outer, std::string file, Attributes given);

    Object* ReadObject(pugi::xml_node element, Object* parent);
    Object* ReadUse(pugi::xml_node element, Object* parent, const std::string& layout);
    void ReadInto(pugi::xml_node element, Object& object, const Attributes& attributes);
    void ReadItem(pugi::xml_node element, Object& object);
    void FillRecord(pugi::xml_node element, void* record, const TypeInfo& type);
    Attributes AttributesOf(pugi::xml_node element) const;
    void Place(pugi::xml_node element, Object& object, Attributes& attributes);
    void Set(pugi::xml_node element, Object& object, const std::string& name, const std::string& value);
    bool SetField(pugi::xml_node element, Component& component, const std::string& name, const std::string& value);
    Object& Caption(Object& object);
    void Bind();
    void BindField(const Binding& binding);
    [[noreturn]] void Fail(pugi::xml_node at, const std::string& what) const;

    std::string file, text;
    pugi::xml_document document;
    Attributes given; // by whoever uses this layout inside another
    std::vector<Binding> bindings;
    int depth = 0;
};

std::string ReadLayout(std::string_view path); // the XML of a layout; throws LayoutError when there is none

} // namespace engine
