// Small steps that the screens of all events share.
#pragma once
#include "engine/core/object.h"
#include <string>
#include <string_view>

namespace game {
using namespace engine;

// The rest of the events' buttons after a tap, in seconds.
constexpr double EventRest = 1.2;

// Fills the text's {0} and {1} with the hour and minute of the day change in this zone, or with "DATA" and "ERROR" for a bad zone.
std::string DayChangeText(std::string_view key, std::string_view timeZone);
// Does the same for the device's zone.
std::string DayChangeText(std::string_view key);
// Centres a short row of cards in its viewport, and lets a long one begin at the left.
void AlignCardRow(Ref<Object> row, bool isCentred);

} // namespace game
