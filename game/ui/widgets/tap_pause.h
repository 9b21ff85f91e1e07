// A button is dead while its handler runs. One that ends with "co_await TapPause();" takes no second tap by mistake.
#pragma once
#include "engine/core/time.h"

namespace game {

inline auto TapPause() { return engine::RealSeconds(0.25); }

} // namespace game
