// The XML of a layout, and the line of whatever is wrong in it.
#pragma once
#include <pugixml.hpp>
#include <string>

namespace engine {

class LayoutFile {
  public:
    static std::string Load(std::string_view path); // the XML, built in or of a package; throws LayoutError
    LayoutFile(std::string name, std::string xml); // throws LayoutError

    pugi::xml_node Root() const { return document.document_element(); }

    bool Holds(const std::string& text) const { return xml.find(text) != xml.npos; }

    [[noreturn]] void Fail(pugi::xml_node at, const std::string& what) const;

  private:
    [[noreturn]] void Fail(std::ptrdiff_t offset, const std::string& what) const;
    std::string name, xml;
    pugi::xml_document document;
};

} // namespace engine
