/*
 * Turns a script file into one flat list of steps and checks the words of a step against a form.
 * ReadScript goes through the rows in order, puts the steps of included files in their place and
 * keeps with each step the file and row it came from. The other functions work on single steps or
 * words and keep no state between calls.
 */
#include "host/tour/script.h"
#include "engine/data/files.h"
#include "engine/data/words.h"
#include "engine/text/utf.h"
#include <algorithm>
#include <filesystem>
#include <map>

namespace host {

// A file that includes itself is noticed by its depth alone, so an honest chain nested more deeply
// than this fails with the same message.
constexpr int MaxIncludeDepth = 8;

// Takes a word off the front of the row. Blanks inside quotation marks or braces do not end it.
// A word that begins with a quotation mark loses its marks, and \" and \n in it become a mark and a line break.
static std::string TakeWord(std::string_view& row) {
    size_t end = 0;
    int openBraces = 0;
    for (bool isQuoted = false; end < row.size() && (isQuoted || openBraces > 0 || row[end] != ' '); ++end) {
        if (row[end] == '\\') ++end;
        else if (row[end] == '"') isQuoted = !isQuoted;
        else if (!isQuoted) openBraces += (row[end] == '{') - (row[end] == '}');
    }
    std::string word(row.substr(0, end));
    // A backslash at the end of the row carries end past it. The word was cut to what is there, so
    // its size is right to remove and end is not.
    row.remove_prefix(word.size());
    // A word such as {"gold": 300} begins with a brace and so keeps its marks.
    if (word.size() < 2 || !word.starts_with('"') || !word.ends_with('"')) return word;
    word = engine::Replaced(word.substr(1, word.size() - 2), "\\\"", "\"");
    return engine::Replaced(word, "\\n", "\n");
}

static std::vector<std::string> SplitRow(std::string_view row) {
    std::vector<std::string> words;
    // A # starts a comment only where a word would begin; inside a word, as in a#b, it is kept.
    for (row = engine::Trimmed(row); !row.empty() && !row.starts_with('#'); row = engine::Trimmed(row)) words.push_back(TakeWord(row));
    return words;
}

static void AppendSteps(const std::filesystem::path& file, int depth, std::vector<ScriptLine>& steps) {
    std::optional<std::string> text = engine::ReadFile(file);
    if (!text) throw TourFailed(file.string() + ": cannot be read");
    if (depth > MaxIncludeDepth) throw TourFailed(file.string() + ": includes itself");
    int number = 0;
    for (const std::string& row : engine::Split(*text, "\n")) {
        ScriptLine line{file.string() + ":" + std::to_string(++number), SplitRow(row)};
        if (line.words.empty()) continue;
        // Ends this call alone. A file that included this one goes on after its include.
        if (line.words[0] == "quit") return;
        // The path is taken from the folder of the including file, not from the working folder.
        if (line.words[0] == "include" && line.words.size() == 2) AppendSteps(file.parent_path() / line.words[1], depth + 1, steps);
        else steps.push_back(std::move(line));
    }
}

static bool WordFits(const std::string& word, std::string_view form) {
    if (form == "NUMBER") return engine::ToNumber(word).has_value();
    if (form == "DURATION") return SecondsOf(word).has_value();
    bool isCapitals = std::ranges::all_of(form, [](unsigned char letter) { return std::isupper(letter); });
    // Because of its bar, ON|OFF does not count as capitals, so just the bare words need the
    // exception.
    if (isCapitals && form != "ON" && form != "OFF") return true;
    return std::ranges::count(engine::Split(form, "|"), word) > 0;
}

std::vector<ScriptLine> ReadScript(const std::string& file) {
    std::vector<ScriptLine> steps;
    AppendSteps(file, 0, steps);
    return steps;
}

bool ArgumentsFit(const ScriptLine& line, std::string_view form) {
    // The line must have at least the step's name, which ReadScript ensures by leaving out empty
    // rows.
    auto word = line.words.begin() + 1;
    for (std::string_view part : engine::Words(form)) {
        if (part == "...") return true;
        bool isOptional = part.starts_with('[');
        // What may be left out stands at the end of a form, so the first optional part without a
        // word settles the matter.
        if (word == line.words.end()) return isOptional;
        if (!WordFits(*word++, isOptional ? part.substr(1, part.size() - 2) : part)) return false;
    }
    return word == line.words.end();
}

std::optional<double> SecondsOf(std::string_view duration) {
    static const std::map<char, double> units{{'s', 1}, {'m', 60}, {'h', 60 * 60}, {'d', 24 * 60 * 60}};
    if (duration.empty() || !units.contains(duration.back())) return {};
    std::optional<double> count = engine::ToNumber(duration.substr(0, duration.size() - 1));
    if (!count) return {};
    // "5m" is split into 5 and m, which gives 5 * 60 = 300.
    return *count * units.at(duration.back());
}

bool Matches(std::string_view text, std::string_view pattern) {
    size_t star = pattern.find('*');
    if (star == pattern.npos) return text == pattern;
    if (!text.starts_with(pattern.substr(0, star))) return false;
    // Lets the star stand for ever longer pieces, from nothing to the whole rest. For "abcd" and
    // "ab*d", "cd" fails against "d" at position 2, and "d" fits at position 3.
    for (size_t position = star; position <= text.size(); ++position)
        if (Matches(text.substr(position), pattern.substr(star + 1))) return true;
    return false;
}

} // namespace host
