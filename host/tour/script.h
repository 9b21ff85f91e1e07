// Reading a tour's file into lines of words.
#pragma once
#include <stdexcept>
#include <string>
#include <vector>

namespace host {

// The game has not done what a step expects, or the script cannot be read.
struct TourFailed : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct ScriptLine {
    std::string place; // "first.tour:12"
    std::vector<std::string> words;
};

// Returns the steps, with those of included files in the place of "include FILE". A line "quit" ends a file. Throws TourFailed.
std::vector<ScriptLine> ReadScript(const std::string& file);

// Returns whether the text is the pattern, in which a * stands for anything.
bool Matches(std::string_view text, std::string_view pattern);

} // namespace host
