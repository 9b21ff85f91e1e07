/*
 * Turns bytes into Base64 text, padding the last group with '=' so that the length is a multiple
 * of four.
 */
#include "engine/data/base64.h"
#include <algorithm>

namespace engine {

std::string EncodeBase64(std::string_view bytes) {
    constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    // Three bytes are 24 bits, which make four characters of 6 bits.
    for (size_t start = 0; start < bytes.size(); start += 3) {
        size_t count = std::min<size_t>(3, bytes.size() - start);
        unsigned group = 0;
        for (size_t i = 0; i < count; ++i) group |= unsigned(static_cast<unsigned char>(bytes[start + i])) << (16 - 8 * i);
        // A group of n bytes fills n + 1 characters: "M" is 0x4D0000, whose first two sextets, 19
        // and 16, give "TQ==".
        for (size_t i = 0; i < 4; ++i) text += i <= count ? Alphabet[group >> (18 - 6 * i) & 0x3F] : '=';
    }
    return text;
}

} // namespace engine
