// Regular expressions over texts.
#pragma once
#include <string_view>
#include <vector>

namespace engine {

// All parts of the text that the expression matches, in order. One that is no expression, or takes too long, matches nothing.
std::vector<std::string_view> FindAll(std::string_view text, std::string_view expression);

} // namespace engine
