// Turns the XML of a layout into a tree of objects whose components are not awake. Every error names its file and line.
#pragma once
#include "engine/data/package.h"
#include <string>

namespace engine {

class Object;

// Throws LayoutError. It is defined in stage/layout_reader.cpp, since it knows every widget.
Object* ReadLayout(const std::string& file, const std::string& xml, AssetOrigin origin = AssetOrigin::Any);

} // namespace engine
