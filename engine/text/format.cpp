#include "engine/text/format.h"
#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

constexpr int MaxWidth = 1000, MaxPlaces = 99;

// Holds how a language writes numbers.
struct NumberStyle {
    std::string_view language, groupSeparator, decimalPoint;
};

constexpr NumberStyle NumberStyles[] = {{"ko-KR", ",", "."},      {"en-US", ",", "."},      {"ja-JP", ",", "."}, {"zh-CN", ",", "."},
                                        {"zh-tw", ",", "."},      {"th-TH", ",", "."},      {"id-ID", ".", ","}, {"tr-TR", ".", ","},
                                        {"fr-FR", "\u202F", ","}, {"de-DE", ".", ","},      {"it-IT", ".", ","}, {"es-ES", ".", ","},
                                        {"pt-BR", ".", ","},      {"ru-RU", "\u00A0", ","}, {"nl-NL", ".", ","}, {"vi-VN", ".", ","}};

static const NumberStyle& StyleOf(std::string_view language) {
    static constexpr NumberStyle Default{"", ",", "."};
    for (const NumberStyle& style : NumberStyles)
        if (!language.empty() && style.language.starts_with(language)) return style;
    return Default;
}

// Formats one argument. A number is held in decimal digits: up to 7 for a float and 15 for a double, since further ones are noise.
class ArgumentFormatter {
  public:
    ArgumentFormatter(const Argument& argument, std::string_view language) : argument(argument), style(StyleOf(language)) {
        if (IsWhole()) ReadWhole();
        else if (std::isfinite(argument.real)) ReadReal();
        Trim();
    }

    // Returns null if the format does not suit the argument.
    std::optional<std::string> Format(std::string_view format) {
        if (argument.kind == Argument::Kind::Text) return std::string(argument.text);
        if (!IsWhole() && std::isnan(argument.real)) return "NaN";
        if (!IsWhole() && std::isinf(argument.real)) return argument.real < 0 ? "-Infinity" : "Infinity";
        if (format.empty()) return Plain();

        // A standard format is a letter that a number of places may follow: "N0".
        if (!std::isalpha(static_cast<unsigned char>(format[0]))) return Custom(format);
        std::string_view number = format.substr(1);
        if (number.empty()) return Standard(format[0], std::nullopt);
        int places = 0;
        const char* end = number.data() + number.size();
        bool isNumber = number[0] != '-' && std::from_chars(number.data(), end, places).ptr == end;
        if (!isNumber) return Custom(format);
        if (places > MaxPlaces) return std::nullopt;
        return Standard(format[0], places);
    }

  private:
    bool IsWhole() const { return argument.kind == Argument::Kind::Int || argument.kind == Argument::Kind::Unsigned; }

    int Precision() const { return argument.kind == Argument::Kind::Float ? 7 : 15; }

    void ReadWhole() {
        unsigned long value = static_cast<unsigned long>(argument.whole);
        isNegative = argument.kind == Argument::Kind::Int && argument.whole < 0;
        digits = std::to_string(isNegative ? 0 - value : value);
        wholeDigits = int(digits.size());
    }

    // Takes the digits and the exponent from the scientific notation, such as "1.234e+05".
    void ReadReal() {
        char text[40];
        int decimals = Precision() - 1;
        const char* end = std::to_chars(text, text + sizeof text, std::fabs(argument.real), std::chars_format::scientific, decimals).ptr;
        const char* e = std::find<const char*>(text, end, 'e');
        digits.assign(1, text[0]);
        if (e > text + 2) digits.append(text + 2, size_t(e - text - 2));
        const char* exponent = e[1] == '+' ? e + 2 : e + 1;
        std::from_chars(exponent, end, wholeDigits);
        ++wholeDigits;
        isNegative = std::signbit(argument.real);
    }

    // Removes trailing zeros. Zero has no digits and no sign.
    void Trim() {
        while (!digits.empty() && digits.back() == '0') digits.pop_back();
        if (!digits.empty()) return;
        wholeDigits = 0;
        isNegative = false;
    }

    // Places count from the decimal point: 0 is the first after it, and -1 the last before it.
    char Digit(int place) const {
        int index = wholeDigits + place;
        return index >= 0 && index < int(digits.size()) ? digits[size_t(index)] : '0';
    }

    // Rounds to so many places after the decimal point. Halves are rounded away from 0.
    void Round(int places) {
        int kept = wholeDigits + places;
        if (kept >= int(digits.size())) return;
        bool roundsUp = kept >= 0 && digits[size_t(kept)] >= '5';
        digits.resize(size_t(std::max(0, kept)));
        if (roundsUp) IncrementLastDigit();
        Trim();
    }

    void IncrementLastDigit() {
        int index = int(digits.size()) - 1;
        for (; index >= 0 && digits[size_t(index)] == '9'; --index) digits[size_t(index)] = '0';
        if (index >= 0) {
            ++digits[size_t(index)];
            return;
        }
        digits.insert(0, 1, '1');
        ++wholeDigits;
    }

    // Puts a minus sign before the text if the number is negative.
    std::string Signed(std::string text) const {
        if (isNegative) text.insert(0, 1, '-');
        return text;
    }

    // Appends the digit, and a separator if the digit ends a group of thousands.
    void AppendWholeDigit(std::string& text, int place, bool isGrouped) const {
        text += Digit(place);
        bool endsGroup = place < -1 && (place + 1) % 3 == 0;
        if (isGrouped && endsGroup) text += style.groupSeparator;
    }

    // Returns the digits before the decimal point, at least one.
    std::string WholePart(bool isGrouped) const {
        std::string text;
        for (int place = -std::max(1, wholeDigits); place < 0; ++place) AppendWholeDigit(text, place, isGrouped);
        return text;
    }

    std::string Magnitude() const {
        constexpr int MaxLeadingZeros = 3; // Smaller numbers are written as 1E-05.
        if (!IsWhole() && (wholeDigits > Precision() || wholeDigits < -MaxLeadingZeros)) return Scientific();
        std::string text = WholePart(false);
        int decimals = int(digits.size()) - wholeDigits;
        if (decimals > 0) text += style.decimalPoint;
        for (int place = 0; place < decimals; ++place) text += Digit(place);
        return text;
    }

    std::string Plain() const { return Signed(Magnitude()); }

    // Returns the number in a form such as "1.5E+20".
    std::string Scientific() const {
        std::string text(1, digits[0]);
        if (digits.size() > 1) text.append(style.decimalPoint).append(digits, 1);
        int exponent = wholeDigits - 1, size = std::abs(exponent);
        return text + (exponent < 0 ? "E-" : "E+") + (size < 10 ? "0" : "") + std::to_string(size);
    }

    std::string Fixed(int places, bool isGrouped) {
        Round(places);
        std::string text = WholePart(isGrouped);
        if (places > 0) text += style.decimalPoint;
        for (int place = 0; place < places; ++place) text += Digit(place);
        return Signed(text);
    }

    std::optional<std::string> Standard(char letter, std::optional<int> places) {
        constexpr int DefaultDecimals = 2;
        switch (letter) {
            case 'D':
            case 'd': return Decimal(places.value_or(0));
            case 'X':
            case 'x': return Hexadecimal(letter == 'X', places.value_or(0));
            case 'N':
            case 'n': return Fixed(places.value_or(DefaultDecimals), true);
            case 'F':
            case 'f': return Fixed(places.value_or(DefaultDecimals), false);
            case 'P':
            case 'p': return Percentage(places.value_or(DefaultDecimals));
            default: return std::nullopt;
        }
    }

    void MultiplyByHundred() {
        if (!digits.empty()) wholeDigits += 2;
    }

    std::string Percentage(int places) {
        MultiplyByHundred();
        return Fixed(places, true) + " %";
    }

    static std::string PaddedWithZeros(std::string text, int width) {
        if (int(text.size()) < width) text.insert(0, size_t(width) - text.size(), '0');
        return text;
    }

    std::optional<std::string> Decimal(int width) const {
        if (!IsWhole()) return std::nullopt;
        return Signed(PaddedWithZeros(Magnitude(), width));
    }

    // Writes a negative number as its two's complement, in the size of its type.
    std::optional<std::string> Hexadecimal(bool isUpperCase, int width) const {
        if (!IsWhole()) return std::nullopt;
        unsigned long value = static_cast<unsigned long>(argument.whole);
        if (argument.bytes < sizeof(value)) value &= (1ul << argument.bytes * 8) - 1;
        char text[20];
        std::string hex(text, std::to_chars(text, text + sizeof text, value, 16).ptr);
        if (isUpperCase)
            for (char& c : hex) c = char(std::toupper(c));
        return PaddedWithZeros(std::move(hex), width);
    }

    // A custom format is a pattern such as "#,##0.###" or "00_Slot". 0 marks a digit that is always written, # one that is written
    // when it is needed, and a comma between them groups thousands. Everything else stands for itself.
    static constexpr std::string_view DigitMarks = "0#";

    static bool IsDigitMark(char c) { return DigitMarks.find(c) != DigitMarks.npos; }

    static int CountDigitMarks(std::string_view pattern) { return int(std::count_if(pattern.begin(), pattern.end(), IsDigitMark)); }

    std::optional<std::string> Custom(std::string_view format) {
        constexpr std::string_view Unsupported = ";'\"\\";
        if (format.find_first_of(DigitMarks) == format.npos || format.find_first_of(Unsupported) != format.npos) return std::nullopt;
        size_t dot = format.find('.');
        std::string_view whole = format.substr(0, dot), fraction = dot == format.npos ? "" : format.substr(dot + 1);
        if (format.find('%') != format.npos) MultiplyByHundred();
        Round(CountDigitMarks(fraction));
        return Signed(CustomWhole(whole) + CustomFraction(fraction));
    }

    // Digits for which the pattern has no mark are written at its first one.
    std::string CustomWhole(std::string_view pattern) const {
        size_t firstMark = pattern.find_first_of(DigitMarks), firstZero = pattern.find('0');
        size_t lastMark = pattern.find_last_of(DigitMarks);
        bool isGrouped = lastMark != pattern.npos && pattern.find(',', firstMark) < lastMark;
        int minDigits = firstZero == pattern.npos ? 0 : CountDigitMarks(pattern.substr(firstZero));
        int shownDigits = std::max(wholeDigits, minDigits);
        std::string text;
        int marksLeft = CountDigitMarks(pattern);
        for (size_t i = 0; i < pattern.size(); ++i) {
            if (!IsDigitMark(pattern[i])) {
                if (pattern[i] != ',') text += pattern[i];
                continue;
            }
            if (i == firstMark)
                for (int place = -wholeDigits; place < -marksLeft; ++place) AppendWholeDigit(text, place, isGrouped);
            if (marksLeft <= shownDigits) AppendWholeDigit(text, -marksLeft, isGrouped);
            --marksLeft;
        }
        return text;
    }

    std::string CustomFraction(std::string_view pattern) const {
        size_t lastZero = pattern.rfind('0');
        int minDigits = lastZero == pattern.npos ? 0 : CountDigitMarks(pattern.substr(0, lastZero + 1));
        int neededDigits = std::min(CountDigitMarks(pattern), int(digits.size()) - wholeDigits);
        int shownDigits = std::max(minDigits, neededDigits);
        std::string text;
        if (shownDigits > 0) text += style.decimalPoint;
        int place = 0;
        for (char c : pattern) {
            if (!IsDigitMark(c)) {
                text += c;
                continue;
            }
            if (place < shownDigits) text += Digit(place);
            ++place;
        }
        return text;
    }

    const Argument& argument;
    const NumberStyle& style;
    std::string digits; // They have neither leading nor trailing zeros.
    // Counts the digits before the decimal point. It is negative for a number such as 0.001, which begins with zeros after the point.
    int wholeDigits = 0;
    bool isNegative = false;
};

// Pads a text with blanks: on the left for a positive width, and on the right for a negative one.
static void Pad(std::string& text, int width) {
    auto beginsCharacter = [](char c) { return (c & 0xC0) != 0x80; };
    int missing = std::abs(width) - int(std::ranges::count_if(text, beginsCharacter));
    if (missing > 0) text.insert(width > 0 ? 0 : text.size(), size_t(missing), ' ');
}

// Fills a placeholder such as "{1,5:D2}", which is given without its braces. Returns null if it makes no sense.
static std::optional<std::string> FillPlaceholder(std::string_view placeholder, std::span<const Argument> arguments,
                                                  std::string_view language) {
    const char *at = placeholder.data(), *end = at + placeholder.size();
    unsigned index = 0;
    auto [afterIndex, indexError] = std::from_chars(at, end, index);
    if (indexError != std::errc() || index >= arguments.size()) return std::nullopt;
    at = afterIndex;

    int width = 0;
    if (at < end && *at == ',') {
        auto [afterWidth, widthError] = std::from_chars(at + 1, end, width);
        if (widthError != std::errc() || std::abs(long(width)) > MaxWidth) return std::nullopt;
        at = afterWidth;
    }

    if (at < end && *at != ':') return std::nullopt;
    std::string_view format = at < end ? std::string_view(at + 1, end) : "";
    std::optional<std::string> text = ArgumentFormatter(arguments[index], language).Format(format);
    if (text && width != 0) Pad(*text, width);
    return text;
}

std::string FormatWith(std::string_view pattern, std::span<const Argument> arguments, std::string_view language) {
    constexpr size_t RoomForArguments = 16;
    std::string text;
    text.reserve(pattern.size() + RoomForArguments);
    for (size_t at = 0; at < pattern.size();) {
        char c = pattern[at];
        bool isEscapedBrace = (c == '{' || c == '}') && at + 1 < pattern.size() && pattern[at + 1] == c;
        size_t end = c == '{' && !isEscapedBrace ? pattern.find_first_of("{}", at + 1) : pattern.npos;
        bool isPlaceholder = end != pattern.npos && pattern[end] == '}';
        if (!isPlaceholder) {
            text += c;
            at += isEscapedBrace ? 2 : 1;
            continue;
        }
        std::optional<std::string> filled = FillPlaceholder(pattern.substr(at + 1, end - at - 1), arguments, language);
        text += filled ? *filled : pattern.substr(at, end + 1 - at);
        at = end + 1;
    }
    return text;
}

std::string GroupDigits(long number, std::string_view language) {
    Argument arguments[] = {number};
    return FormatWith("{0:n0}", arguments, language);
}

// Removes the blanks and the plus sign, which std::from_chars does not take.
static std::string_view TrimNumber(std::string_view text) {
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front()))) text.remove_prefix(1);
    while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.remove_suffix(1);
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return text;
}

template <class T> static std::optional<T> ReadNumber(std::string_view text) {
    text = TrimNumber(text);
    T value;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

std::optional<long> ToInteger(std::string_view text) { return ReadNumber<long>(text); }

std::optional<double> ToNumber(std::string_view text) {
    std::optional<double> value = ReadNumber<double>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

} // namespace engine
