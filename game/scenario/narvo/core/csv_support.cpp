/*
 * Converts between authored text and values. SplitRows cuts a table into raw fields, and Unescape
 * then turns a field into its text, the reverse of Escape. The other helpers read numbers and
 * colours and split names into words, and share no state.
 */
#include "game/scenario/narvo/core/csv_support.h"
#include "engine/data/words.h"
#include "game/scenario/narvo/core/string_substituter.h"

namespace game::Narvo {

std::string CSVSupport::Escape(std::string text) {
    ReplaceAll(text, "\n", "\\n");
    ReplaceAll(text, "\"", "\"\"");
    // Quotes are doubled by now but still found, so a "b", c becomes "a ""b"", c".
    return text.find_first_of(",\"") == text.npos ? text : '"' + text + '"';
}

std::string CSVSupport::Unescape(std::string text) {
    text = Unescape_Simple(std::move(text));
    // A lone quote is both front and back of its text; the size test leaves it as it is.
    if (text.size() < 2 || text.front() != '"' || text.back() != '"') return text;
    text = text.substr(1, text.size() - 2);
    ReplaceAll(text, "\"\"", "\"");
    return text;
}

std::string CSVSupport::Unescape_Simple(std::string text) {
    ReplaceAll(text, "\\n", "\n");
    return text;
}

std::vector<std::vector<std::string>> CSVSupport::SplitRows(std::string_view text) {
    std::vector<std::vector<std::string>> rows;
    bool isQuoted = false, isNewRow = true;
    for (char c : text) {
        // A row is added only when a character follows the line break, so a break at the end of
        // the text adds no empty row.
        if (std::exchange(isNewRow, false)) rows.push_back({""});
        // A doubled quote flips the state twice and leaves it unchanged. The quote itself is kept
        // below, so a,"b,c" gives the fields a and "b,c".
        if (c == '"') isQuoted = !isQuoted;
        if (!isQuoted && c == ',') rows.back().emplace_back();
        else if (!isQuoted && c == '\n') isNewRow = true;
        else if (isQuoted || c != '\r') rows.back().back() += c;
    }
    return rows;
}

int StringExtension::ToInt32(std::string_view text) {
    if (text.empty()) return 0;
    std::optional<long> number = ToInteger(text);
    // Where long is wider than int, 4294967296 would shrink to 0; the comparison catches that and
    // throws.
    if (!number || *number != int(*number)) throw std::invalid_argument(Format("\"{0}\" is no 32-bit integer", text));
    return int(*number);
}

Color StringExtension::ToColor(std::string_view text) {
    static constexpr std::pair<const char*, Color> Named[] = {
        {"red", 0xFF0000},    {"cyan", 0x00FFFF},   {"blue", 0x0000FF},   {"darkblue", 0x0000A0}, {"lightblue", 0xADD8E6},
        {"purple", 0x800080}, {"yellow", 0xFFFF00}, {"lime", 0x00FF00},   {"fuchsia", 0xFF00FF},  {"silver", 0xC0C0C0},
        {"grey", 0x808080},   {"black", 0x000000u}, {"orange", 0xFFA500}, {"brown", 0xA52A2A},    {"maroon", 0x800000},
        {"green", 0x008000},  {"olive", 0x808000},  {"navy", 0x000080},   {"teal", 0x008080},     {"aqua", 0x00FFFF},
        {"magenta", 0xFF00FF}};
    for (auto [name, color] : Named)
        if (EqualsIgnoreCase(name, text)) return color;
    if (!text.starts_with('#')) return {};
    bool isShortForm = text.size() <= std::string_view("#RGBA").size();
    std::string digits = "#";
    // The short form writes each digit twice, so #F80 is parsed as #FF8800.
    for (char digit : text.substr(1)) digits.append(isShortForm ? 2 : 1, digit);
    Color color;
    return engine::Parse(digits, color) ? color : Color();
}

std::string StringFormatter::SplitCamelCase(std::string_view text) {
    std::string split;
    for (char c : text) {
        // A capital is a character that ToLower changes. Each one in a run starts a word, so
        // "ABTest" becomes "A B Test".
        if (c != ToLower(c) && !split.empty() && split.back() != ' ') split += ' ';
        split += c;
    }
    return split;
}

} // namespace game::Narvo
