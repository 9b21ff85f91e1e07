// Texts are UTF-8. Lengths and places in them count UTF-16 units, as the server and the tables do.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

std::u16string ToUtf16(std::string_view text); // what is no UTF-8 becomes U+FFFD
std::string ToUtf8(std::u16string_view text); // so does half a pair
int Length(std::string_view text); // in UTF-16 units
int CountCharacters(std::string_view text); // as a reader counts them: an emoji is one, however it is put together
std::string_view Trimmed(std::string_view text); // without the white space around it
std::string ToKey(std::string_view text); // trimmed and in lower case: texts that are the same as keys are equal then
bool IsSymbol(char16_t unit); // or punctuation, of any script
bool IsNumber(char16_t unit); // a digit of any script, or another sign for a number
bool IsSpace(char16_t unit); // white space of any kind
std::string_view Cut(std::string_view text, int units); // at most its first; no character is split

std::string Replaced(std::string text, std::string_view what, std::string_view by); // each of them
std::vector<std::string> Split(std::string_view text, std::string_view separator); // empty pieces count, too

} // namespace engine
