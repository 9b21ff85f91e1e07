// Names, addresses and attributes: plain words, whose letters belong to no language.
#pragma once
#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

constexpr char ToLower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }
inline std::string ToLower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) c = ToLower(c);
    return lower;
}
inline bool IsSame(std::string_view a, std::string_view b) { // without regard to case
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return ToLower(x) == ToLower(y); });
}
std::vector<std::string_view> Words(std::string_view text); // what stands between its blanks

} // namespace engine
