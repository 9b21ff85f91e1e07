// An address in its parts, and texts as parts of an address.
#pragma once
#include <string>
#include <string_view>

namespace engine {

struct Address { // of any scheme. What is no address has no scheme
    std::string Scheme, Host, Path, Query;
    static Address Parse(std::string_view text);
    std::string Value(std::string_view key) const; // of the query, as plain text; none: ""
};

std::string Escaped(std::string_view text); // for a query

} // namespace engine
