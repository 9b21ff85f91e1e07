// The time at which the game's day changes: 05:00 UTC.
#pragma once
#include <string>

namespace game {

// Returns the key's text with the hour {0} (01 to 24) and the minute {1} of the change in a zone such as "+05:30".
// A zone that cannot be read counts as UTC.
std::string DailyResetText(std::string_view key, std::string_view timeZone);
// Does the same for the device's zone.
std::string DailyResetText(std::string_view key);
// Returns the number of the game's present day by the server's clock.
long GameDay();

} // namespace game
