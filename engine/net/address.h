// Splits addresses into their parts, and escapes texts for use in one.
#pragma once
#include <string>
#include <string_view>

namespace engine {

// Holds the parts of an address of any scheme. A text that is no address gives an empty scheme.
struct Address {
    std::string scheme, host, path, query;
    static Address Parse(std::string_view text);
    // Returns a query parameter, unescaped, or an empty text.
    std::string Value(std::string_view key) const;
};

// Escapes the text for use in a query.
std::string Escaped(std::string_view text);

} // namespace engine
