// Checks and repairs texts from outside, which may be in another encoding or cut off in the middle of a character.
#pragma once
#include <string>
#include <string_view>

namespace engine {

bool IsUtf8(std::string_view text);
// Replaces each byte that belongs to no character by U+FFFD.
std::string MendUtf8(std::string text);

} // namespace engine
