// The XML of a layout, and the line of whatever is wrong in it.
#pragma once
#include "engine/data/package.h"
#include <pugixml.hpp>
#include <string>

namespace engine {

class LayoutFile {
  public:
    // Returns the XML of a layout, or throws LayoutError. The application ships a copy of every layout, so the origin Package
    // takes that copy while no loaded package has the layout.
    static std::string Load(std::string_view path, AssetOrigin origin = AssetOrigin::Any);
    // Throws LayoutError.
    LayoutFile(std::string name, std::string xml);

    // Returns where the pictures and the layouts that a layout uses are looked for first.
    static AssetOrigin OriginOfParts(AssetOrigin layout) { return layout == AssetOrigin::Package ? layout : AssetOrigin::Any; }

    pugi::xml_node Root() const { return document.document_element(); }

    bool Holds(const std::string& text) const { return xml.find(text) != xml.npos; }

    // Returns the file and line of an element, as in "UI/Popup/Popup.xml:12".
    std::string PlaceOf(pugi::xml_node at) const { return PlaceOf(at.offset_debug()); }

    [[noreturn]] void Fail(pugi::xml_node at, const std::string& what) const;

  private:
    std::string PlaceOf(std::ptrdiff_t offset) const;
    [[noreturn]] void Fail(std::ptrdiff_t offset, const std::string& what) const;
    std::string name, xml;
    pugi::xml_document document;
};

} // namespace engine
