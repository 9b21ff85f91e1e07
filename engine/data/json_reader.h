// A JSON parser that reports each value to a handler. It decodes texts in place, so nothing is copied.
// RapidJSON, which writes the texts, is not used for reading: one name that was cut inside an emoji would make it reject the whole
// answer, and it takes longer.
#pragma once
#include <array>
#include <charconv>
#include <stdexcept>
#include <string>

namespace engine {

struct JsonError : std::runtime_error {
    JsonError(const char* problem, size_t position) : runtime_error(std::string(problem) + " (at byte " + std::to_string(position) + ")") {}
};

// The handler has the functions Null, Bool, Int64, Digits, String, Key, StartObject, EndObject, StartArray and EndArray.
// The texts and digits that it receives lie in the text that was given.
template <class Handler> class JsonReader {
  public:
    // The text must be followed by a zero byte.
    JsonReader(char* text, size_t size, Handler& handler) : start(text), at(text), end(text + size), handler(handler) {}

    // Throws JsonError.
    void Read() {
        ReadValue();
        SkipBlanks();
        if (at != end) Fail("More follows the value.");
    }

  private:
    [[noreturn]] void Fail(const char* problem) const { throw JsonError(problem, size_t(at - start)); }

    void SkipBlanks() {
        while (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t') ++at;
    }

    // Returns whether this character comes next, and if so, skips it.
    bool Accept(char c) {
        SkipBlanks();
        if (*at != c) return false;
        ++at;
        return true;
    }

    void ReadValue() {
        SkipBlanks();
        switch (*at) {
            case '{': return ReadObject();
            case '[': return ReadArray();
            case '"': return handler.String(ReadString());
            case 't': ReadWord("true"); return handler.Bool(true);
            case 'f': ReadWord("false"); return handler.Bool(false);
            case 'n': ReadWord("null"); return handler.Null();
            default: return ReadNumber();
        }
    }

    void ReadObject() {
        EnterContainer();
        handler.StartObject();
        if (!Accept('}')) {
            do ReadMember();
            while (Accept(','));
            if (!Accept('}')) Fail("Missing a comma or } after an object member.");
        }
        handler.EndObject();
        --depth;
    }

    void ReadMember() {
        SkipBlanks();
        if (*at != '"') Fail("Missing a name for object member.");
        handler.Key(ReadString());
        if (!Accept(':')) Fail("Missing a colon after a name of object member.");
        ReadValue();
    }

    void ReadArray() {
        EnterContainer();
        handler.StartArray();
        if (!Accept(']')) {
            do ReadValue();
            while (Accept(','));
            if (!Accept(']')) Fail("Missing a comma or ] after an array element.");
        }
        handler.EndArray();
        --depth;
    }

    void EnterContainer() {
        // This limits the recursion, here and in whatever later walks the value.
        constexpr int MaxDepth = 200;
        ++depth;
        if (depth > MaxDepth) Fail("Too many levels.");
        ++at;
    }

    void ReadWord(std::string_view word) {
        if (std::string_view(at, size_t(end - at)).substr(0, word.size()) != word) Fail("Invalid value.");
        at += word.size();
    }

    void ReadNumber() {
        const char* first = at;
        if (*at == '-') ++at;
        if (*at == '0') ++at;
        else SkipDigits();
        if (*at == '.') {
            ++at;
            SkipDigits();
        }
        if (*at == 'e' || *at == 'E') {
            ++at;
            if (*at == '+' || *at == '-') ++at;
            SkipDigits();
        }
        long integer;
        auto [stop, error] = std::from_chars(first, at, integer);
        if (stop == at && error == std::errc()) handler.Int64(integer);
        else handler.Digits({first, size_t(at - first)});
    }

    void SkipDigits() {
        if (*at < '0' || *at > '9') Fail("Invalid value.");
        while (*at >= '0' && *at <= '9') ++at;
    }

    // Marks the bytes that may stand in a string as they are: all but control characters, quotes and backslashes.
    static constexpr std::array<bool, 256> PlainBytes = [] {
        std::array<bool, 256> isPlain{};
        for (int byte = ' '; byte < 256; ++byte) isPlain[byte] = byte != '"' && byte != '\\';
        return isPlain;
    }();

    bool IsPlain() const { return PlainBytes[static_cast<unsigned char>(*at)]; }

    // An escape sequence is never shorter than the character that it stands for, so the decoded string fits in its place.
    std::string_view ReadString() {
        ++at;
        char* first = at;
        while (IsPlain()) ++at;
        char* output = at;
        while (*at != '"') {
            if (*at == '\\') output = DecodeEscape(output);
            else if (IsPlain()) *output++ = *at++;
            else Fail("Missing a closing quotation mark in string.");
        }
        ++at;
        return {first, size_t(output - first)};
    }

    // Writes the character that the escape sequence stands for, and returns the position after it.
    char* DecodeEscape(char* output) {
        constexpr std::string_view Letters = "\"\\/bfnrt", Characters = "\"\\/\b\f\n\r\t";
        char letter = at[1];
        size_t index = Letters.find(letter);
        if (letter != 'u' && index == Letters.npos) Fail("Invalid escape character in string.");
        at += 2;
        if (letter == 'u') return WriteUtf8(ReadCodePoint(), output);
        *output = Characters[index];
        return output + 1;
    }

    static bool IsHighSurrogate(unsigned unit) { return unit >= 0xD800 && unit <= 0xDBFF; }

    static bool IsLowSurrogate(unsigned unit) { return unit >= 0xDC00 && unit <= 0xDFFF; }

    // Reads what follows "\u". Two such sequences may form a surrogate pair; half of one gives the replacement character.
    unsigned ReadCodePoint() {
        constexpr unsigned ReplacementCharacter = 0xFFFD;
        unsigned high = ReadHexUnit();
        if (IsLowSurrogate(high)) return ReplacementCharacter;
        if (!IsHighSurrogate(high)) return high;
        if (at[0] != '\\' || at[1] != 'u') return ReplacementCharacter;
        char* second = at;
        at += 2;
        unsigned low = ReadHexUnit();
        if (IsLowSurrogate(low)) return 0x10000 + ((high - 0xD800) << 10) + (low - 0xDC00);
        at = second; // The second sequence is a character of its own.
        return ReplacementCharacter;
    }

    unsigned ReadHexUnit() {
        constexpr int Digits = 4;
        unsigned unit = 0;
        if (std::from_chars(at, at + Digits, unit, 16).ptr != at + Digits) Fail("Incorrect hex digit after \\u escape in string.");
        at += Digits;
        return unit;
    }

    static int ContinuationBytes(unsigned codePoint) {
        if (codePoint < 0x80) return 0;
        if (codePoint < 0x800) return 1;
        return codePoint < 0x10000 ? 2 : 3;
    }

    // Returns the position after the character.
    static char* WriteUtf8(unsigned codePoint, char* output) {
        constexpr unsigned LeadMarks[] = {0, 0xC0, 0xE0, 0xF0};
        constexpr unsigned ContinuationMark = 0x80, ContinuationMask = 0x3F;
        int remaining = ContinuationBytes(codePoint);
        *output++ = char(LeadMarks[remaining] | codePoint >> 6 * remaining);
        while (remaining > 0) {
            --remaining;
            *output++ = char(ContinuationMark | (codePoint >> 6 * remaining & ContinuationMask));
        }
        return output;
    }

    char *start, *at, *end;
    Handler& handler;
    int depth = 0;
};

} // namespace engine
