// Turns the XML of a layout into a tree of objects that sleeps. Every mistake is told with its file and line.
#pragma once
#include "engine/data/package.h"
#include <string>

namespace engine {

class Object;

// Throws LayoutError.
Object* ReadLayout(const std::string& file, const std::string& xml, AssetOrigin origin = AssetOrigin::Any);

} // namespace engine
