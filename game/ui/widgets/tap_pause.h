// A button takes no taps while its handler runs. A handler that ends with "co_await TapPause();" takes no second tap by mistake.
#pragma once
#include "engine/core/time.h"

namespace game {

// The usual lengths, in seconds.
constexpr double ShortTapPause = 0.25, MediumTapPause = 0.5, LongTapPause = 1;

// Waits in real time, so the button comes back even while the game's time stands still.
inline engine::Wait TapPause(double seconds = ShortTapPause) { return engine::RealSeconds(seconds); }

} // namespace game
