// Reading a tour's file into lines of words.
#pragma once
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace host {

// The game has not done what a step expects, or the script cannot be read.
struct TourFailed : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct ScriptLine {
    std::string location; // "first.tour:12"
    std::vector<std::string> words;
};

// Returns the steps, with those of included files in the place of "include FILE". A line "quit" ends a file. Throws TourFailed.
std::vector<ScriptLine> ReadScript(const std::string& file);

// Returns whether the words after the step's name have this form, such as "PATH until PATH [NUMBER]".
// A NUMBER and a DURATION must be one, and any other capitals take any word; ON, OFF and lower-case words stand for themselves.
// Bars separate alternatives, brackets mark what may be left out at the end, and "..." takes all further words.
bool ArgumentsFit(const ScriptLine& line, std::string_view form);

// Returns the seconds of "90s", "5m", "3h" or "2d", or nothing for any other text.
std::optional<double> SecondsOf(std::string_view duration);

// Returns whether the text is the pattern, in which a * stands for anything.
bool Matches(std::string_view text, std::string_view pattern);

} // namespace host
