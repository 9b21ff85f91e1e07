/*
 * Lowers, compares and splits texts, treating only A to Z as letters with a case.
 */
#include "engine/data/words.h"
#include <algorithm>

namespace engine {

std::string ToLower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) c = ToLower(c);
    return lower;
}

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return ToLower(x) == ToLower(y); });
}

// A run of blanks gives no empty words: "a  b" gives "a" and "b". The views point into the
// caller's text, which must outlive them.
std::vector<std::string_view> Words(std::string_view text) {
    std::vector<std::string_view> words;
    size_t start = 0;
    while (start < text.size()) {
        size_t end = std::min(text.find(' ', start), text.size());
        if (end > start) words.push_back(text.substr(start, end - start));
        start = end + 1;
    }
    return words;
}

} // namespace engine
