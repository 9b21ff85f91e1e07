// Finds misspelt names in the clips of a layout. At run time, such a name would go unnoticed and animate nothing.
#pragma once
#include <string>
#include <vector>

namespace engine {

// Returns a message with file and line for each motion, target, usual clip and state that a layout names and does not have.
// The clips of a library, such as "motion", are for other objects, so their targets are not looked for. Throws LayoutError.
std::vector<std::string> FindClipErrors(const std::string& layout, bool isLibrary);

} // namespace engine
