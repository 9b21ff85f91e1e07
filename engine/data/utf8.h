// What comes from outside may be no UTF-8 at all, or cut off in the middle of a character.
#pragma once
#include <string>
#include <string_view>

namespace engine {

bool IsUtf8(std::string_view text);
std::string MendUtf8(std::string text); // each byte that belongs to no character becomes U+FFFD

} // namespace engine
