// The magic shop's buttons take one tap a second.
#pragma once
#include "engine/core/time.h"

namespace game {
using namespace engine;

// A handler that ends with `co_await MagicTapLock();` keeps its button locked for that second.
inline auto MagicTapLock() { return RealSeconds(1); }

} // namespace game
