#include "engine/data/utf8.h"
#include <cstdint>
#include <cstring>
#include <unicode/utf8.h>

namespace engine {

using AsciiBlock = std::uint64_t;

// Checks eight characters at once: an ASCII character never has its highest bit set.
static bool IsAsciiBlock(const char* bytes) {
    AsciiBlock block;
    std::memcpy(&block, bytes, sizeof block);
    return !(block & 0x8080808080808080u);
}

// Returns the length of the longest prefix that is valid UTF-8.
static size_t ValidPrefix(std::string_view text) {
    size_t at = 0;
    while (at < text.size()) {
        if (at + sizeof(AsciiBlock) <= text.size() && IsAsciiBlock(text.data() + at)) {
            at += sizeof(AsciiBlock);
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
    constexpr std::string_view ReplacementCharacter = "\xEF\xBF\xBD";
    std::string mended;
    std::string_view rest = text;
    while (!rest.empty()) {
        size_t valid = ValidPrefix(rest);
        mended += rest.substr(0, valid);
        if (valid == rest.size()) break;
        mended += ReplacementCharacter;
        rest.remove_prefix(valid + 1);
    }
    return mended;
}

} // namespace engine
