#pragma once
#include <string>
#include <string_view>

namespace game::Narvo {

// A text file, built in or from a loaded package. A layout names it by its path without the ending.
struct TextAsset {
    std::string name, text;

    explicit operator bool() const { return !name.empty(); }
};

// Returns false if there is no such file.
bool Parse(std::string_view path, TextAsset& asset);
std::string Print(const TextAsset& asset);

} // namespace game::Narvo
