// Works on texts in UTF-8. Lengths and positions count UTF-16 units, as the server and the tables do.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Converts the text. Invalid UTF-8 becomes U+FFFD.
std::u16string ToUtf16(std::string_view text);
// Converts the text. A lone surrogate becomes U+FFFD.
std::string ToUtf8(std::u16string_view text);
// Returns the length in UTF-16 units.
int Length(std::string_view text);
// Counts grapheme clusters: an emoji is one, however it is composed.
int CountCharacters(std::string_view text);
// Returns the text without the white space around it.
std::string_view Trimmed(std::string_view text);
// Returns the text trimmed and in lower case, which is the form in which keys are compared.
std::string ToKey(std::string_view text);
// Returns whether the unit is a symbol or punctuation, of any script.
bool IsSymbol(char16_t unit);
// Returns whether the unit is a digit of any script, or another numeric character.
bool IsNumber(char16_t unit);
// Returns whether the unit is white space of any kind.
bool IsSpace(char16_t unit);
// Returns at most the first so many UTF-16 units, without splitting a character.
std::string_view Cut(std::string_view text, int units);

// Replaces every occurrence.
std::string Replaced(std::string text, std::string_view from, std::string_view to);
// Splits the text at each separator. Empty pieces are kept.
std::vector<std::string> Split(std::string_view text, std::string_view separator);

} // namespace engine
