// Finds the matches of regular expressions.
#pragma once
#include <string_view>
#include <vector>

namespace engine {

// Returns all parts of the text that the expression matches, in order. An invalid expression, or one that takes too long, matches nothing.
std::vector<std::string_view> FindAll(std::string_view text, std::string_view expression);

} // namespace engine
