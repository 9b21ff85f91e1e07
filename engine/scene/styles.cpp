/*
 * Fills two maps from the style sheet when Styles is constructed, and answers every later lookup
 * from them without reading the file again.
 */
#include "engine/scene/styles.h"
#include "engine/scene/layout_file.h"
#include "engine/scene/template.h"

namespace engine {

Styles::Styles() {
    LayoutFile file("style.xml", LayoutFile::Load("style"));
    for (pugi::xml_node node : file.Root()) {
        std::string name = node.attribute("name").value();
        if (node.name() == std::string_view("Color")) colors[name] = node.attribute("value").value();
        if (node.name() != std::string_view("Style")) continue;
        Attributes style;
        // Only styles already read are found, so a base must stand above its users; an unknown one
        // is ignored. The base is copied first and the element's own attributes replace its
        // values: width 20 over a base's 30 gives 20.
        if (const Attributes* base = Find(node.attribute("base").value())) style = *base;
        for (pugi::xml_attribute a : node.attributes()) style[a.name()] = a.value();
        style.Remove("name");
        style.Remove("base");
        styles[name] = std::move(style);
    }
}

const Attributes* Styles::Find(std::string_view style) const {
    auto found = styles.find(style);
    return found == styles.end() ? nullptr : &found->second;
}

std::string_view Styles::Color(std::string_view name) const {
    auto found = colors.find(name);
    return found == colors.end() ? name : std::string_view(found->second);
}

Color StyleColor(std::string_view name) {
    constexpr Color Magenta = 0xFF00FF;
    try {
        // An unknown name comes back unchanged, so text that Parse accepts needs no entry.
        if (Color color; Parse(Styles::Instance().Color(name), color)) return color;
        Log(LogLevel::Error, "style.xml has no colour \"" + std::string(name) + "\"");
    } catch (const LayoutError& error) {
        Log(LogLevel::Error, error.what());
    }
    return Magenta;
}

} // namespace engine
