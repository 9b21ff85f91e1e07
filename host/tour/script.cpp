#include "host/tour/script.h"
#include "engine/data/files.h"
#include "engine/text/utf.h"
#include <filesystem>

namespace host {

namespace {

constexpr int DeepestInclude = 8;

// Takes a word off the front of the row. Blanks inside quotation marks or braces do not end it.
// A word that begins with a quotation mark loses its marks, and \" and \n in it become a mark and a line break.
std::string TakeWord(std::string_view& row) {
    size_t end = 0;
    int openBraces = 0;
    for (bool isQuoted = false; end < row.size() && (isQuoted || openBraces > 0 || row[end] != ' '); ++end) {
        if (row[end] == '\\') ++end;
        else if (row[end] == '"') isQuoted = !isQuoted;
        else if (!isQuoted) openBraces += (row[end] == '{') - (row[end] == '}');
    }
    std::string word(row.substr(0, end));
    row.remove_prefix(word.size());
    if (word.size() < 2 || !word.starts_with('"') || !word.ends_with('"')) return word;
    word = engine::Replaced(word.substr(1, word.size() - 2), "\\\"", "\"");
    return engine::Replaced(word, "\\n", "\n");
}

std::vector<std::string> SplitRow(std::string_view row) {
    std::vector<std::string> words;
    while (!(row = engine::Trimmed(row)).empty() && !row.starts_with('#')) words.push_back(TakeWord(row));
    return words;
}

void AppendSteps(const std::filesystem::path& file, int depth, std::vector<ScriptLine>& steps) {
    std::optional<std::string> text = engine::ReadFile(file);
    if (!text) throw TourFailed(file.string() + ": cannot be read");
    if (depth > DeepestInclude) throw TourFailed(file.string() + ": includes itself");
    int number = 0;
    for (const std::string& row : engine::Split(*text, "\n")) {
        ScriptLine line{file.string() + ":" + std::to_string(++number), SplitRow(row)};
        if (line.words.empty()) continue;
        if (line.words[0] == "quit") return;
        if (line.words[0] == "include" && line.words.size() == 2) AppendSteps(file.parent_path() / line.words[1], depth + 1, steps);
        else steps.push_back(std::move(line));
    }
}

} // namespace

std::vector<ScriptLine> ReadScript(const std::string& file) {
    std::vector<ScriptLine> steps;
    AppendSteps(file, 0, steps);
    return steps;
}

bool Matches(std::string_view text, std::string_view pattern) {
    size_t star = pattern.find('*');
    if (star == pattern.npos) return text == pattern;
    if (!text.starts_with(pattern.substr(0, star))) return false;
    for (size_t at = star; at <= text.size(); ++at)
        if (Matches(text.substr(at), pattern.substr(star + 1))) return true;
    return false;
}

} // namespace host
