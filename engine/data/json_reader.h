// Reads JSON where it stands, and tells what it finds. Texts and digits are told by their place: nothing is copied.
#pragma once
#include <array>
#include <charconv>
#include <stdexcept>
#include <string>

namespace engine {

struct JsonError : std::runtime_error {
    JsonError(const char* what, size_t at) : runtime_error(std::string(what) + " (at byte " + std::to_string(at) + ")") {}
};

template <class Out> class JsonReader {
  public:
    // The text must be followed by a zero byte.
    JsonReader(char* text, size_t size, Out& out) : start(text), at(text), end(text + size), out(out) {}

    // Throws JsonError.
    void Read() {
        Value();
        SkipBlanks();
        if (at != end) Fail("More follows the value.");
    }

  private:
    [[noreturn]] void Fail(const char* what) const { throw JsonError(what, size_t(at - start)); }

    void SkipBlanks() {
        while (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t') ++at;
    }

    bool Takes(char mark) {
        SkipBlanks();
        if (*at != mark) return false;
        ++at;
        return true;
    }

    void Value() {
        SkipBlanks();
        switch (*at) {
            case '{': return Object();
            case '[': return List();
            case '"': return out.String(Text());
            case 't': Word("true"); return out.Bool(true);
            case 'f': Word("false"); return out.Bool(false);
            case 'n': Word("null"); return out.Null();
            default: return Number();
        }
    }

    void Object() {
        Enter();
        out.StartObject();
        if (!Takes('}')) {
            do {
                SkipBlanks();
                if (*at != '"') Fail("NullRefError a name for object member.");
                out.Key(Text());
                if (!Takes(':')) Fail("Missing a colon after a name of object member.");
                Value();
            } while (Takes(','));
            if (!Takes('}')) Fail("Missing a comma or } after an object member.");
        }
        out.EndObject();
        --depth;
    }

    void List() {
        Enter();
        out.StartArray();
        if (!Takes(']')) {
            do Value();
            while (Takes(','));
            if (!Takes(']')) Fail("Missing a comma or ] after an array element.");
        }
        out.EndArray();
        --depth;
    }

    void Enter() {
        // This limits the recursion, here and in whoever walks the value.
        constexpr int Deepest = 200;
        if (++depth > Deepest) Fail("Too many levels.");
        ++at;
    }

    void Word(std::string_view word) {
        if (std::string_view(at, size_t(end - at)).substr(0, word.size()) != word) Fail("Invalid value.");
        at += word.size();
    }

    void Number() {
        const char* first = at;
        if (*at == '-') ++at;
        if (*at == '0') ++at;
        else Digits();
        if (*at == '.') {
            ++at;
            Digits();
        }
        if (*at == 'e' || *at == 'E') {
            ++at;
            if (*at == '+' || *at == '-') ++at;
            Digits();
        }
        long whole;
        auto [stop, error] = std::from_chars(first, at, whole);
        if (stop == at && error == std::errc()) out.Int64(whole);
        else out.Digits({first, size_t(at - first)});
    }

    void Digits() {
        if (*at < '0' || *at > '9') Fail("Invalid value.");
        while (*at >= '0' && *at <= '9') ++at;
    }

    // What a text writes with a backslash takes less room than that: its place holds the text itself in the end.
    std::string_view Text() {
        static constexpr auto isPlain = [] {
            std::array<bool, 256> all{};
            for (int c = ' '; c < 256; ++c) all[c] = c != '"' && c != '\\';
            return all;
        }();
        char* first = ++at;
        while (isPlain[static_cast<unsigned char>(*at)]) ++at;
        char* to = at;
        while (*at != '"') {
            if (*at == '\\') to = Escaped(to);
            else if (isPlain[static_cast<unsigned char>(*at)]) *to++ = *at++;
            else Fail("Missing a closing quotation mark in string.");
        }
        ++at;
        return {first, size_t(to - first)};
    }

    char* Escaped(char* to) {
        constexpr std::string_view marks = "\"\\/bfnrt", meant = "\"\\/\b\f\n\r\t";
        char mark = at[1];
        size_t which = marks.find(mark);
        if (mark != 'u' && which == marks.npos) Fail("Invalid escape character in string.");
        at += 2;
        if (mark == 'u') return Utf8(Character(), to);
        *to = meant[which];
        return to + 1;
    }

    unsigned Character() {
        unsigned unit = Unit();
        if (unit < 0xD800 || unit > 0xDFFF) return unit;
        if (unit < 0xDC00 && at[0] == '\\' && at[1] == 'u') { // A surrogate pair.
            char* second = at;
            at += 2;
            unsigned low = Unit();
            if (low >= 0xDC00 && low <= 0xDFFF) return 0x10000 + ((unit - 0xD800) << 10) + (low - 0xDC00);
            at = second;
        }
        return 0xFFFD; // Half of a surrogate pair gives the replacement character.
    }

    unsigned Unit() {
        unsigned unit = 0;
        if (std::from_chars(at, at + 4, unit, 16).ptr != at + 4) Fail("Incorrect hex digit after \\u escape in string.");
        at += 4;
        return unit;
    }

    static char* Utf8(unsigned character, char* to) {
        int more = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3; // Counts the continuation bytes.
        constexpr unsigned firsts[] = {0, 0xC0, 0xE0, 0xF0};
        *to++ = char(firsts[more] | character >> 6 * more);
        while (more--) *to++ = char(0x80 | (character >> 6 * more & 0x3F));
        return to;
    }

    char *start, *at, *end;
    Out& out;
    int depth = 0;
};

} // namespace engine
