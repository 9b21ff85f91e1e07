// The units of time, for converting between them.
#pragma once

namespace game {

constexpr long MillisecondsPerSecond = 1000, SecondsPerMinute = 60, MinutesPerHour = 60, HoursPerDay = 24;
constexpr long SecondsPerHour = SecondsPerMinute * MinutesPerHour, SecondsPerDay = SecondsPerHour * HoursPerDay;

} // namespace game
