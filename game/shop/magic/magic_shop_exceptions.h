// The exceptions of the magic shop. Neither leaves its screen.
#pragma once
#include <exception>

namespace game {

// Stands for a failure of the magic shop that has no kind of its own.
struct MagicShopException : std::exception {};

// The server's stock cannot be shown, so a new one has to be opened.
struct MagicShopExceptionList : std::exception {};

} // namespace game
