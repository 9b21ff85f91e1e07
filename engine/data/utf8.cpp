#include "engine/data/utf8.h"
#include <cstdint>
#include <cstring>

namespace engine {

static size_t CharacterAt(std::string_view text) { // its length; 0: it is none
    auto byte = [text](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    auto follows = [&](size_t i, unsigned from = 0x80, unsigned to = 0xBF) { return byte(i) >= from && byte(i) <= to; };
    unsigned first = byte(0);
    if (first < 0x80) return 1;
    if (first >= 0xC2 && first <= 0xDF) return follows(1) ? 2 : 0;
    if (first >= 0xE0 && first <= 0xEF) // not in more bytes than it needs, and no half of a pair
        return follows(1, first == 0xE0 ? 0xA0 : 0x80, first == 0xED ? 0x9F : 0xBF) && follows(2) ? 3 : 0;
    if (first >= 0xF0 && first <= 0xF4)
        return follows(1, first == 0xF0 ? 0x90 : 0x80, first == 0xF4 ? 0x8F : 0xBF) && follows(2) && follows(3) ? 4 : 0;
    return 0;
}

static size_t GoodStart(std::string_view text) {
    for (size_t at = 0; at < text.size();) {
        std::uint64_t eight;
        while (at + 8 <= text.size() && (std::memcpy(&eight, text.data() + at, 8), !(eight & 0x8080808080808080u))) at += 8;
        if (at == text.size()) break;
        size_t length = CharacterAt(text.substr(at));
        if (!length) return at;
        at += length;
    }
    return text.size();
}

bool IsUtf8(std::string_view text) { return GoodStart(text) == text.size(); }

std::string MendUtf8(std::string text) {
    if (IsUtf8(text)) return text;
    std::string good;
    for (std::string_view rest = text; !rest.empty();) {
        size_t start = GoodStart(rest);
        good += rest.substr(0, start);
        if (start == rest.size()) break;
        good += "\xEF\xBF\xBD";
        rest.remove_prefix(start + 1);
    }
    return good;
}

} // namespace engine
