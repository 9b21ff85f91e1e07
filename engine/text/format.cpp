#include "engine/text/format.h"
#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

constexpr int MostWidth = 1000, MostPlaces = 99;

struct Marks {
    std::string_view language, group, point;
};

constexpr Marks Languages[] = {{"ko-KR", ",", "."},      {"en-US", ",", "."},      {"ja-JP", ",", "."}, {"zh-CN", ",", "."},
                               {"zh-tw", ",", "."},      {"th-TH", ",", "."},      {"id-ID", ".", ","}, {"tr-TR", ".", ","},
                               {"fr-FR", "\u202F", ","}, {"de-DE", ".", ","},      {"it-IT", ".", ","}, {"es-ES", ".", ","},
                               {"pt-BR", ".", ","},      {"ru-RU", "\u00A0", ","}, {"nl-NL", ".", ","}, {"vi-VN", ".", ","}};

static const Marks& MarksOf(std::string_view language) {
    static constexpr Marks Usual{"", ",", "."};
    for (const Marks& marks : Languages)
        if (!language.empty() && marks.language.starts_with(language)) return marks;
    return Usual;
}

// A number in decimal digits. A float has 7 of them that count and a double 15, whatever the machine knows beyond.
class NumberText {
  public:
    NumberText(const Argument& from, std::string_view language) : from(from), marks(MarksOf(language)) {
        if (IsWhole()) {
            bool negative = from.kind == Argument::Kind::Int && from.whole < 0;
            digits = std::to_string(negative ? 0 - static_cast<unsigned long>(from.whole) : static_cast<unsigned long>(from.whole));
            point = int(digits.size());
            minus = negative;
        } else if (std::isfinite(from.real)) {
            char text[40];
            char* end = std::to_chars(text, text + sizeof text, std::fabs(from.real), std::chars_format::scientific, Precision() - 1).ptr;
            char* e = std::find(text, end, 'e');
            digits.assign(1, text[0]);
            if (e > text + 2) digits.append(text + 2, e);
            std::from_chars(e + 1 + (e[1] == '+'), end, point);
            ++point;
            minus = std::signbit(from.real);
        }
        Trim();
    }

    std::optional<std::string> In(std::string_view format) {
        if (from.kind == Argument::Kind::Text) return std::string(from.text);
        if (!IsWhole() && !std::isfinite(from.real)) return std::isnan(from.real) ? "NaN" : from.real < 0 ? "-Infinity" : "Infinity";
        if (format.empty()) return Plain();
        int places = 0;
        const char *begin = format.data() + 1, *end = format.data() + format.size();
        bool isLetter = std::isalpha(static_cast<unsigned char>(format[0]));
        if (isLetter && (begin == end || (std::from_chars(begin, end, places).ptr == end && *begin != '-')))
            return places > MostPlaces ? std::nullopt : Standard(format[0], begin == end ? -1 : places);
        return Custom(format);
    }

  private:
    bool IsWhole() const { return from.kind == Argument::Kind::Int || from.kind == Argument::Kind::Unsigned; }

    int Precision() const { return from.kind == Argument::Kind::Float ? 7 : 15; }

    void Trim() {
        while (!digits.empty() && digits.back() == '0') digits.pop_back();
        if (digits.empty()) {
            point = 0;
            minus = false;
        }
    }

    // Places count from the decimal point: 0 is the first after it, and -1 the last before it.
    char Digit(int place) const {
        int at = point + place;
        return at >= 0 && at < int(digits.size()) ? digits[size_t(at)] : '0';
    }

    // Rounds halves away from 0.
    void Round(int places) {
        int keep = point + places;
        if (keep >= int(digits.size())) return;
        bool up = keep >= 0 && digits[size_t(keep)] >= '5';
        digits.resize(size_t(std::max(0, keep)));
        int at = keep - 1;
        if (up) {
            while (at >= 0 && digits[size_t(at)] == '9') digits[size_t(at--)] = '0';
            if (at >= 0) ++digits[size_t(at)];
            else {
                digits.insert(0, 1, '1');
                ++point;
            }
        }
        Trim();
    }

    std::string Plain() const {
        std::string text = minus ? "-" : "";
        if (!IsWhole() && (point > Precision() || point < -3)) { // 1.5E+20
            text += digits[0];
            if (digits.size() > 1) text.append(marks.point).append(digits, 1);
            int power = point - 1;
            return text + (power < 0 ? "E-" : "E+") + (std::abs(power) < 10 ? "0" : "") + std::to_string(std::abs(power));
        }
        for (int place = -std::max(1, point); place < 0; ++place) text += Digit(place);
        if (int(digits.size()) > point) text += marks.point;
        for (int place = 0; place < int(digits.size()) - point; ++place) text += Digit(place);
        return text;
    }

    std::string Fixed(int places, bool grouped) {
        Round(places);
        std::string text = minus ? "-" : "";
        for (int place = -std::max(1, point); place < 0; ++place) {
            text += Digit(place);
            if (grouped && place < -1 && (place + 1) % 3 == 0) text += marks.group;
        }
        if (places > 0) text += marks.point;
        for (int place = 0; place < places; ++place) text += Digit(place);
        return text;
    }

    std::optional<std::string> Standard(char letter, int places) {
        switch (letter) {
            case 'D':
            case 'd': {
                if (!IsWhole()) return std::nullopt;
                std::string text = Plain().substr(minus);
                if (int(text.size()) < places) text.insert(0, size_t(places) - text.size(), '0');
                return (minus ? "-" : "") + text;
            }
            case 'X':
            case 'x': {
                if (!IsWhole()) return std::nullopt;
                unsigned long value = static_cast<unsigned long>(from.whole);
                if (from.bytes < 8) value &= (1ul << from.bytes * 8) - 1;
                char text[20];
                std::string hex(text, std::to_chars(text, text + sizeof text, value, 16).ptr);
                if (letter == 'X') std::transform(hex.begin(), hex.end(), hex.begin(), [](char c) { return c >= 'a' ? char(c - 32) : c; });
                if (int(hex.size()) < places) hex.insert(0, size_t(places) - hex.size(), '0');
                return hex;
            }
            case 'N':
            case 'n': return Fixed(places < 0 ? 2 : places, true);
            case 'F':
            case 'f': return Fixed(places < 0 ? 2 : places, false);
            case 'P':
            case 'p':
                if (!digits.empty()) point += 2;
                return Fixed(places < 0 ? 2 : places, true) + " %";
            default: return std::nullopt;
        }
    }

    // "#,##0.###", "00_Slot": 0 is a digit in any case, # one that is needed, a comma between them groups; the rest is itself.
    std::optional<std::string> Custom(std::string_view format) {
        size_t dot = format.find('.'), first = format.find_first_of("0#");
        if (first == format.npos || format.find_first_of(";'\"\\") != format.npos) return std::nullopt;
        std::string_view before = format.substr(0, dot), after = dot == format.npos ? "" : format.substr(dot + 1);
        auto count = [](std::string_view part) {
            return int(std::count_if(part.begin(), part.end(), [](char c) { return c == '0' || c == '#'; }));
        };
        int left = count(before), places = count(after), atMost = 0;
        int atLeast = before.find('0') == before.npos ? 0 : count(before.substr(before.find('0')));
        size_t last = before.find_last_of("0#"), comma = before.find(',', std::min(first, before.size()));
        bool grouped = last != before.npos && comma < last;
        if (format.find('%') != format.npos && !digits.empty()) point += 2;
        Round(places);

        std::string text = minus ? "-" : "";
        auto put = [&](int place) {
            text += Digit(place);
            if (grouped && place < -1 && (place + 1) % 3 == 0) text += marks.group;
        };
        bool begun = false;
        for (char c : before) {
            if (c != '0' && c != '#') {
                if (c != ',') text += c;
                continue;
            }
            if (!begun)
                for (int place = -point; place < -left; ++place) put(place);
            begun = true;
            if (left <= std::max(point, atLeast)) put(-left);
            --left;
        }
        if (size_t zero = after.rfind('0'); zero != after.npos) atMost = count(after.substr(0, zero + 1));
        atMost = std::max(atMost, std::min(places, int(digits.size()) - point));
        if (atMost > 0) text += marks.point;
        int place = 0;
        for (char c : after)
            if (c != '0' && c != '#') text += c;
            else if (place < atMost) text += Digit(place++);
        return text;
    }

    const Argument& from;
    const Marks& marks;
    std::string digits; // These have no trailing zeros.
    int point = 0; // This is the number of digits before the decimal point.
    bool minus = false;
};

// "{1,5:D2}" without its braces.
static std::optional<std::string> FillOne(std::string_view place, std::span<const Argument> arguments, std::string_view language) {
    const char *at = place.data(), *end = at + place.size();
    unsigned index = 0;
    int width = 0;
    auto [afterIndex, error] = std::from_chars(at, end, index);
    if (error != std::errc() || index >= arguments.size()) return std::nullopt;
    at = afterIndex;
    if (at < end && *at == ',') {
        auto [afterWidth, wrong] = std::from_chars(at + 1, end, width);
        if (wrong != std::errc() || width < -MostWidth || width > MostWidth) return std::nullopt;
        at = afterWidth;
    }
    if (at < end && *at != ':') return std::nullopt;
    std::optional<std::string> text = NumberText(arguments[index], language).In(at < end ? std::string_view(at + 1, end) : "");
    int missing = std::abs(width);
    if (text && missing) missing -= int(std::count_if(text->begin(), text->end(), [](char c) { return (c & 0xC0) != 0x80; }));
    if (text && missing > 0) text->insert(width > 0 ? 0 : text->size(), size_t(missing), ' ');
    return text;
}

std::string FormatWith(std::string_view pattern, std::span<const Argument> arguments, std::string_view language) {
    std::string text;
    text.reserve(pattern.size() + 16);
    for (size_t at = 0; at < pattern.size();) {
        char c = pattern[at];
        if ((c == '{' || c == '}') && at + 1 < pattern.size() && pattern[at + 1] == c) {
            text += c;
            at += 2;
        } else if (size_t end = c == '{' ? pattern.find_first_of("{}", at + 1) : pattern.npos; end != pattern.npos && pattern[end] == '}') {
            std::optional<std::string> one = FillOne(pattern.substr(at + 1, end - at - 1), arguments, language);
            text += one ? *one : pattern.substr(at, end + 1 - at);
            at = end + 1;
        } else {
            text += c;
            ++at;
        }
    }
    return text;
}

std::string GroupDigits(long number, std::string_view language) {
    const Argument all[] = {number};
    return FormatWith("{0:n0}", all, language);
}

// Removes the blanks and the plus sign, which std::from_chars does not take.
static std::string_view Bare(std::string_view text) {
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front()))) text.remove_prefix(1);
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.remove_suffix(1);
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return text;
}

template <class T> static std::optional<T> Read(std::string_view text) {
    text = Bare(text);
    T value;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

std::optional<long> ToInteger(std::string_view text) { return Read<long>(text); }

std::optional<double> ToNumber(std::string_view text) {
    std::optional<double> value = Read<double>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

} // namespace engine
