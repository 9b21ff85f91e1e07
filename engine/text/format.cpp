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
        if (!IsWhole() && std::isnan(from.real)) return "NaN";
        if (!IsWhole() && std::isinf(from.real)) return from.real < 0 ? "-Infinity" : "Infinity";
        if (format.empty()) return Plain();

        // A standard format is a letter that a number of places may follow: "N0".
        if (!std::isalpha(static_cast<unsigned char>(format[0]))) return Custom(format);
        const std::string_view number = format.substr(1);
        if (number.empty()) return Standard(format[0], -1);
        int places = 0;
        const char* end = number.data() + number.size();
        bool isNumber = number[0] != '-' && std::from_chars(number.data(), end, places).ptr == end;
        if (!isNumber) return Custom(format);
        if (places > MostPlaces) return std::nullopt;
        return Standard(format[0], places);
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

    // A custom format is a pattern such as "#,##0.###" or "00_Slot". 0 marks a digit that is always written, # one that is written
    // when it is needed, and a comma between them groups thousands. Everything else stands for itself.
    static constexpr std::string_view DigitMarks = "0#";

    static bool IsDigitMark(char c) { return DigitMarks.find(c) != DigitMarks.npos; }

    static int CountDigitMarks(std::string_view pattern) { return int(std::count_if(pattern.begin(), pattern.end(), IsDigitMark)); }

    std::optional<std::string> Custom(std::string_view format) {
        constexpr std::string_view Unsupported = ";'\"\\";
        if (format.find_first_of(DigitMarks) == format.npos || format.find_first_of(Unsupported) != format.npos) return std::nullopt;
        const size_t dot = format.find('.');
        const std::string_view whole = format.substr(0, dot), fraction = dot == format.npos ? "" : format.substr(dot + 1);
        if (format.find('%') != format.npos && !digits.empty()) point += 2;
        Round(CountDigitMarks(fraction));
        return (minus ? "-" : "") + CustomWhole(whole) + CustomFraction(fraction);
    }

    // Digits for which the pattern has no mark are written at its first one.
    std::string CustomWhole(std::string_view pattern) const {
        const size_t firstMark = pattern.find_first_of(DigitMarks), firstZero = pattern.find('0');
        const size_t lastMark = pattern.find_last_of(DigitMarks);
        const bool isGrouped = lastMark != pattern.npos && pattern.find(',', firstMark) < lastMark;
        const int leastDigits = firstZero == pattern.npos ? 0 : CountDigitMarks(pattern.substr(firstZero));
        std::string text;
        auto put = [&](int place) {
            text += Digit(place);
            if (isGrouped && place < -1 && (place + 1) % 3 == 0) text += marks.group;
        };
        int marksLeft = CountDigitMarks(pattern);
        for (size_t i = 0; i < pattern.size(); ++i) {
            if (!IsDigitMark(pattern[i])) {
                if (pattern[i] != ',') text += pattern[i];
                continue;
            }
            if (i == firstMark)
                for (int place = -point; place < -marksLeft; ++place) put(place);
            if (marksLeft <= std::max(point, leastDigits)) put(-marksLeft);
            --marksLeft;
        }
        return text;
    }

    std::string CustomFraction(std::string_view pattern) const {
        const size_t lastZero = pattern.rfind('0');
        const int leastDigits = lastZero == pattern.npos ? 0 : CountDigitMarks(pattern.substr(0, lastZero + 1));
        const int neededDigits = std::min(CountDigitMarks(pattern), int(digits.size()) - point);
        const int shownDigits = std::max(leastDigits, neededDigits);
        std::string text;
        if (shownDigits > 0) text += marks.point;
        int place = 0;
        for (char c : pattern) {
            if (!IsDigitMark(c)) text += c;
            else if (place < shownDigits) text += Digit(place++);
        }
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
static std::string_view TrimNumber(std::string_view text) {
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front()))) text.remove_prefix(1);
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.remove_suffix(1);
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return text;
}

template <class T> static std::optional<T> Read(std::string_view text) {
    text = TrimNumber(text);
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
