// Comma-separated text, as the string tables are authored.
#pragma once
#include "game/scenario/narvo/core/constants.h"
#include <vector>

namespace game::Narvo {

struct CSVSupport {
    // Writes line breaks as \n, doubles quotes, and quotes a cell that holds a comma or a quote.
    static std::string Escape(std::string text);
    static std::string Unescape(std::string text);
    // Only restores the line breaks.
    static std::string Unescape_Simple(std::string text);
    // Splits text into rows of fields. A quoted field keeps its quotes, for Unescape.
    static std::vector<std::vector<std::string>> SplitRows(std::string_view text);
};

struct StringExtension {
    // Returns 0 for an empty text, and throws std::invalid_argument for one that is no 32-bit integer.
    static int ToInt32(std::string_view text);
    // Reads "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or an HTML colour name. Anything else is white.
    static Color ToColor(std::string_view text);
};

struct StringFormatter {
    // Turns "MoveToFront" into "Move To Front".
    static std::string SplitCamelCase(std::string_view text);
};

} // namespace game::Narvo
