/*
 * Turns the text of XML values into typed ones, and prints floats in a form that reads back. There
 * are two kinds of failure: Refuse throws XmlError for text that is no value, while an empty
 * result lets the caller use a default. The single-value parsers only ever throw; colours and
 * vectors go through ParseList, where a wrong number of parts gives an empty result and a bad part
 * still throws.
 */
#include "game/app/qotools/qo_xml_values.h"
#include "engine/data/xml.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/app/qotools/qo_number.h"
#include <charconv>
#include <cmath>
#include <utility>

namespace game::QoTools::XmlValues {

// Being noreturn, it lets the parsers below end on it without a return statement.
[[noreturn]] static void Refuse(std::string_view text) {
    throw XmlError("\"" + std::string(text) + "\" is no value of the type asked for");
}

// Keeps the text as it is, blanks included; an empty text gives an empty string, not an empty
// optional.
std::optional<std::string> ParseText(std::string_view text) { return std::string(text); }

std::optional<bool> ParseBool(std::string_view text) {
    text = Trimmed(text);
    if (text == "true" || text == "1") return true;
    if (text == "false" || text == "0") return false;
    Refuse(text);
}

std::optional<bool> ParseBoolInAnyCase(std::string_view text) { return ParseBool(ToKey(text)); }

// Reads a long first, then checks the range of T, so the cast can't wrap. With T as unsigned char,
// "300" and "-1" throw instead of becoming 44 and 255.
template <class T> std::optional<T> ParseInteger(std::string_view text) {
    std::optional<long> number = ToInteger(text);
    if (!number || !std::in_range<T>(*number)) Refuse(text);
    return T(*number);
}

// The body is in this file, so a type that other files use needs a line here to link. The colours'
// unsigned char is used only below and needs none.
template std::optional<int> ParseInteger(std::string_view);
template std::optional<long> ParseInteger(std::string_view);
template std::optional<unsigned> ParseInteger(std::string_view);
template std::optional<unsigned short> ParseInteger(std::string_view);

std::optional<unsigned> ParseHex(std::string_view text) {
    if (text.empty()) Refuse(text);
    try {
        return unsigned(QoNumber::ToDecimalNumber(text));
    } catch (const std::invalid_argument&) {
        // Callers then see bad hex text as the same XmlError that the other parsers throw.
        Refuse(text);
    }
}

std::optional<float> ParseFloat(std::string_view text) {
    text = Trimmed(text);
    // These three spellings must match exactly, and PrintFloat writes the same ones.
    if (text == "INF") return INFINITY;
    if (text == "-INF") return -INFINITY;
    if (text == "NaN") return NAN;
    std::optional<double> number = ToNumber(text);
    if (!number) Refuse(text);
    return float(*number);
}

// Returns the values between the commas, or an empty list when there are more or fewer.
template <class T> static std::vector<T> ParseList(std::string_view text, size_t count, std::optional<T> (*parse)(std::string_view)) {
    std::vector<std::string> parts = Split(text, ",");
    // The counts asked for are 3 and 4, so an empty list can't be mistaken for a good one.
    if (parts.size() != count) return {};
    std::vector<T> values;
    // The parsers passed in return a value or throw, so the result can be dereferenced unchecked.
    // For three integers, "1,2" gives an empty list, but "1,x,3" throws.
    for (const std::string& part : parts) values.push_back(*parse(part));
    return values;
}

std::optional<Color> ParseColorI3(std::string_view text) {
    std::vector parts = ParseList(text, 3, ParseInteger<unsigned char>);
    if (parts.empty()) return {};
    return Color(parts[0], parts[1], parts[2], 255);
}

// Joins the first three parts again and leaves the rest unread: "10,20,30,x" gives 10, 20, 30.
std::optional<Color> ParseLeadingColorI3(std::string_view text) {
    std::vector<std::string> parts = Split(text, ",");
    if (parts.size() < 3) return {};
    return ParseColorI3(parts[0] + "," + parts[1] + "," + parts[2]);
}

std::optional<Color> ParseColorI4(std::string_view text) {
    std::vector parts = ParseList(text, 4, ParseInteger<unsigned char>);
    if (parts.empty()) return {};
    return Color(parts[0], parts[1], parts[2], parts[3]);
}

std::optional<Color> ParseColorF4(std::string_view text) {
    std::vector parts = ParseList(text, 4, ParseFloat);
    if (parts.empty()) return {};
    // Clamps first, so that the result fits a byte: 1.7 gives 255 and -0.2 gives 0. Halves round
    // up, so 0.5 becomes 127.5 and then 128.
    auto toByte = [](float part) { return static_cast<unsigned char>(std::lround(Clamp(part, 0, 1) * 255)); };
    return Color(toByte(parts[0]), toByte(parts[1]), toByte(parts[2]), toByte(parts[3]));
}

std::optional<Vec3> ParseVector3(std::string_view text) {
    std::vector parts = ParseList(text, 3, ParseFloat);
    if (parts.empty()) return {};
    return Vec3{parts[0], parts[1], parts[2]};
}

// Upper and Lower change only the text, not the names, so Upper can match only names without small
// letters. The first match wins, and an unknown name gives an empty result instead of an error.
std::optional<long> ParseMember(const EnumName* names, std::string_view text, LetterCase letters) {
    std::string name(text);
    for (char& letter : name) {
        // The cast is needed because toupper is undefined for negative values, which a plain char
        // may hold.
        if (letters == LetterCase::Upper) letter = char(std::toupper(static_cast<unsigned char>(letter)));
        if (letters == LetterCase::Lower) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    }
    // The list ends with an entry whose name is null.
    for (; names->name; ++names) {
        bool matches = letters == LetterCase::Ignore ? ToKey(name) == ToKey(names->Text()) : name == names->Text();
        if (matches) return names->value;
    }
    return {};
}

std::string PrintFloat(float value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "INF" : "-INF";
    char text[32];
    // Without a precision, to_chars writes the shortest text that restores the float, so 0.1f
    // gives "0.1". That always fits in 32 characters.
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

} // namespace game::QoTools::XmlValues
