// The XML of a layout. It knows the line of every element, for error messages.
#pragma once
#include "engine/data/package.h"
#include <pugixml.hpp>
#include <string>

namespace engine {

class LayoutFile {
  public:
    // Returns the XML of a layout, or throws LayoutError. The application ships a copy of every layout.
    // With the origin Package, that copy is returned while no loaded package has the layout.
    static std::string Load(std::string_view path, AssetOrigin origin = AssetOrigin::Any);
    // Parses the XML. Throws LayoutError.
    LayoutFile(std::string name, std::string xml);

    // Returns the origin to load a layout's pictures and inner layouts from, given that of the layout.
    static AssetOrigin OriginOfParts(AssetOrigin layout) { return layout == AssetOrigin::Package ? layout : AssetOrigin::Any; }

    pugi::xml_node Root() const { return document.document_element(); }

    bool Contains(const std::string& text) const { return xml.find(text) != xml.npos; }

    // Returns the file and line of an element, as in "UI/Popup/Popup.xml:12".
    std::string LocationOf(pugi::xml_node element) const { return LocationOf(element.offset_debug()); }

    // Throws a LayoutError that names the element's file and line.
    [[noreturn]] void Fail(pugi::xml_node element, const std::string& problem) const;

  private:
    std::string LocationOf(std::ptrdiff_t offset) const;
    [[noreturn]] void Fail(std::ptrdiff_t offset, const std::string& problem) const;
    std::string name, xml;
    pugi::xml_document document;
};

} // namespace engine
