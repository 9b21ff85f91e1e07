// Small steps that the screens of all events share.
#pragma once
#include "game/ui/widgets/tap_pause.h"

namespace game {
using namespace engine;

// A handler that ends with `co_await EventTapLock();` keeps its button locked for 1.2 seconds.
inline Wait EventTapLock() { return TapPause(1.2); }

// Fills the text's {0} and {1} with the hour and minute of the day change in this zone, or with "DATA" and "ERROR" for a bad zone.
std::string DayChangeText(std::string_view key, std::string_view timeZone);
// Does the same for the device's zone.
std::string DayChangeText(std::string_view key);
// Centres a short row of cards in its viewport, and lets a long one begin at the left.
void AlignCardRow(Ref<Object> row, bool isCentred);

} // namespace game
