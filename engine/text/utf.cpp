/*
 * Walks UTF-8 text one code point at a time with ICU's macros to convert, measure, trim and cut
 * it. Indexes into a string are byte offsets, while Length and Cut count UTF-16 units, and
 * NextUnits links the two. Where a cluster of code points must stay together, Characters runs an
 * ICU break iterator over the same bytes. Nothing is kept between calls.
 */
#include "engine/text/utf.h"
#include "engine/data/words.h"
#include <algorithm>
#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/utext.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace engine {

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    units.reserve(text.size());
    for (int at = 0, end = int(text.size()); at < end;) {
        UChar32 c;
        U8_NEXT_OR_FFFD(text.data(), at, end, c);
        // Code points from U+10000 need two units. The lead is appended here and c becomes the
        // trail, so the line below finishes both cases: U+1F600 gives D83D, then DE00.
        if (c >= 0x10000) {
            units += char16_t(U16_LEAD(c));
            c = U16_TRAIL(c);
        }
        units += char16_t(c);
    }
    return units;
}

std::string ToUtf8(std::u16string_view text) {
    std::string bytes;
    bytes.reserve(text.size());
    for (int at = 0, end = int(text.size()); at < end;) {
        UChar32 c;
        U16_NEXT_OR_FFFD(text.data(), at, end, c);
        char encoded[U8_MAX_LENGTH];
        int length = 0;
        U8_APPEND_UNSAFE(encoded, length, c);
        bytes.append(encoded, length);
    }
    return bytes;
}

// Returns how many UTF-16 units the character at this index has, and moves the index behind it.
static int NextUnits(std::string_view text, int& at) {
    UChar32 c;
    U8_NEXT_OR_FFFD(text.data(), at, int(text.size()), c);
    return U16_LENGTH(c);
}

int Length(std::string_view text) {
    int units = 0;
    for (int at = 0; at < int(text.size());) units += NextUnits(text, at);
    return units;
}

// Printable ASCII is ruled out without a lookup. A malformed sequence arrives as a negative value,
// which is not white space, so trimming stops there.
static bool IsBlank(UChar32 c) { return (c <= ' ' || c > '~') && u_isUWhiteSpace(c); }

std::string_view Trimmed(std::string_view text) {
    int from = 0, to = int(text.size());
    UChar32 c;
    // The break skips the step of the loop, so from moves past blanks alone. If the whole text is
    // blank, from reaches to and the result is empty.
    for (int next = 0; next < to; from = next) {
        U8_NEXT(text.data(), next, to, c);
        if (!IsBlank(c)) break;
    }
    for (int next = to; next > from; to = next) {
        U8_PREV(text.data(), from, next, c);
        if (!IsBlank(c)) break;
    }
    return text.substr(size_t(from), size_t(to - from));
}

std::string ToKey(std::string_view text) {
    std::string key(Trimmed(text));
    bool isPlain = true;
    for (char& c : key) {
        c = ToLower(c);
        isPlain &= static_cast<signed char>(c) >= 0;
    }
    if (isPlain) return key;
    std::u16string units = ToUtf16(key);
    for (char16_t& unit : units) unit = char16_t(u_tolower(unit));
    return ToUtf8(units);
}

namespace {
// Finds the boundaries between characters.
class Characters {
  public:
    explicit Characters(std::string_view text) {
        utext_openUTF8(&source, text.data(), int64_t(text.size()), &error);
        breaks = ubrk_open(UBRK_CHARACTER, "", nullptr, 0, &error);
        ubrk_setUText(breaks, &source, &error);
    }

    ~Characters() {
        ubrk_close(breaks);
        utext_close(&source);
    }

    int Next() { return U_SUCCESS(error) ? ubrk_next(breaks) : UBRK_DONE; }

    // Returns the last boundary that is not after this index.
    int AtOrBefore(int index) {
        // Both indexes are byte offsets, because the iterator reads UTF-8. After an ICU failure
        // the index comes back unchanged.
        if (U_FAILURE(error) || ubrk_isBoundary(breaks, index)) return index;
        return std::max(0, ubrk_preceding(breaks, index));
    }

  private:
    UErrorCode error = U_ZERO_ERROR;
    UText source = UTEXT_INITIALIZER;
    UBreakIterator* breaks;
};
} // namespace

int CountCharacters(std::string_view text) {
    Characters characters(text);
    int count = 0;
    while (characters.Next() != UBRK_DONE) ++count;
    return count;
}

bool IsSymbol(char16_t unit) { return U_GET_GC_MASK(unit) & (U_GC_S_MASK | U_GC_P_MASK); }

bool IsNumber(char16_t unit) { return U_GET_GC_MASK(unit) & U_GC_N_MASK; }

bool IsSpace(char16_t unit) { return u_isUWhiteSpace(unit); }

std::string Replaced(std::string text, std::string_view from, std::string_view to) {
    // The search resumes behind the inserted text, so a replacement that contains the searched
    // text is not replaced again.
    for (size_t at = text.find(from); at != text.npos; at = text.find(from, at + to.size())) text.replace(at, from.size(), to);
    return text;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    for (size_t end = text.find(separator); end != text.npos; end = text.find(separator)) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    pieces.emplace_back(text);
    return pieces;
}

std::string_view Cut(std::string_view text, int units) {
    int at = 0, size = int(text.size());
    for (int next = 0; at < size; at = next) {
        units -= NextUnits(text, next);
        if (units < 0) break;
    }
    // Here the index is the start of the first code point that did not fit, which may lie inside a
    // cluster. The cut then moves back: an e with a combining accent, cut to 1 unit, gives an
    // empty text.
    return at == size ? text : text.substr(0, Characters(text).AtOrBefore(at));
}

} // namespace engine
