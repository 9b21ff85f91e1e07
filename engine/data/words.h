// Text functions for names, addresses and attributes. Only ASCII letters have a case here, whatever the device's language is.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

constexpr char ToLower(char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; }

std::string ToLower(std::string_view text);
// Compares two texts without regard to the case of ASCII letters.
bool EqualsIgnoreCase(std::string_view a, std::string_view b);
// Splits the text at its blanks.
std::vector<std::string_view> Words(std::string_view text);

} // namespace engine
