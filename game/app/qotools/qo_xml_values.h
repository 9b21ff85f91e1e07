// The text forms of the values in XML attributes and elements. Numbers and booleans have those of XML Schema.
#pragma once
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include <optional>

namespace game::QoTools::XmlValues {
using namespace engine;

// A parser returns nothing where a default may stand in: for a colour or a vector with another number of parts.
// Any other text that is no such value throws XmlError.
std::optional<std::string> ParseText(std::string_view text);
std::optional<bool> ParseBool(std::string_view text);
// Defined for int, long, unsigned and unsigned short.
template <class T> std::optional<T> ParseInteger(std::string_view text);
std::optional<unsigned> ParseHex(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
// Parses "255,128,0".
std::optional<Color> ParseColorI3(std::string_view text);
// Parses "255,128,0,255".
std::optional<Color> ParseColorI4(std::string_view text);
// Parses "1,0.5,0,1".
std::optional<Color> ParseColorF4(std::string_view text);
std::optional<Vec3> ParseVector3(std::string_view text);

// These parsers are more lenient: the first takes any letter case, and the second ignores parts after the third.
std::optional<bool> ParseBoolInAnyCase(std::string_view text);
std::optional<Color> ParseLeadingColorI3(std::string_view text);

// Says how a text is compared with the names of an enumeration: as it is, in any case, or after changing its case.
enum class LetterCase { Exact, Ignore, Upper, Lower };
std::optional<long> ParseMember(const EnumName* names, std::string_view text, LetterCase letters);

// Returns the shortest text that reads back as the same value.
std::string PrintFloat(float value);

} // namespace game::QoTools::XmlValues
