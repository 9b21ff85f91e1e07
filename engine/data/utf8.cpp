#include "engine/data/utf8.h"
#include <cstdint>
#include <cstring>
#include <unicode/utf8.h>

namespace engine {

static bool AreEightAscii(const char* bytes) {
    std::uint64_t eight;
    std::memcpy(&eight, bytes, sizeof eight);
    return !(eight & 0x8080808080808080u);
}

// Returns the length of the longest prefix that is valid UTF-8.
static size_t ValidPrefix(std::string_view text) {
    for (size_t at = 0; at < text.size();) {
        if (at + 8 <= text.size() && AreEightAscii(text.data() + at)) {
            at += 8;
            continue;
        }
        size_t start = at;
        UChar32 character;
        U8_NEXT(text.data(), at, text.size(), character);
        if (character < 0) return start;
    }
    return text.size();
}

bool IsUtf8(std::string_view text) { return ValidPrefix(text) == text.size(); }

std::string MendUtf8(std::string text) {
    if (IsUtf8(text)) return text;
    std::string good;
    for (std::string_view rest = text; !rest.empty();) {
        size_t start = ValidPrefix(rest);
        good += rest.substr(0, start);
        if (start == rest.size()) break;
        good += "\xEF\xBF\xBD";
        rest.remove_prefix(start + 1);
    }
    return good;
}

} // namespace engine
