// Turns the XML of a layout into a tree of objects that sleeps. Every mistake is told with its file and line.
#pragma once
#include <string>

namespace engine {

class Object;

std::string LoadLayout(std::string_view path);                       // the XML; throws LayoutError when there is none
Object* ReadLayout(const std::string& xml, const std::string& file); // throws LayoutError

} // namespace engine
