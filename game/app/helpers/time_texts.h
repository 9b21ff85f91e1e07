// Countdowns and remaining times, as the screens write them.
#pragma once
#include "game/app/helpers/time_span.h"
#include <string>
#include <string_view>

namespace game {

struct TimeTexts {
    static constexpr float DAY_TO_SECONDS = 86400, HOUR_TO_SECONDS = 3600;

    // These write fixed digit layouts. Units above the first one shown are dropped, so GetMMSSTime of an hour is "00: 00".
    static std::string GetAgencyMMSSTime(double seconds); // "62: 05", up to a day; below 0: "0: 00"
    static std::string GetMMSSTime(double seconds); // "01: 05"
    static std::string GetMMSSTimeMilliSec(double milliseconds); // "01 : 05"
    static std::string GetMMSSTimeHUD(double seconds); // "01:05"

    static std::string GetHHMMSSTime(double seconds) { return GetHHMMSSTime(TimeSpan::FromSeconds(seconds)); }

    static std::string GetHHMMSSTime(TimeSpan span); // "01:02:05"
    static std::string GetDDHHMMSSTime(double seconds); // "1:02:03:04"
    static std::string GetDDHHMMSSTime(TimeSpan span); // "1D:02:03:04"; below a day "02:03:04"

    // Sentences in the player's language, with the two largest units.
    static std::string GetTimeFormat(long seconds);
    static std::string GetTimeFormat2(long seconds);
    static std::string GetDDHHMMSS(double seconds);
    // Returns days and hours, or the days alone if there are no hours beside them.
    static std::string DaysAndHours(TimeSpan span);

    // Returns whether the time is short enough to be counted down, which is less than two days.
    static bool CheckTimeFormat(long seconds) { return seconds < 2 * 86400; }

    // Returns the device's Unix time.
    static long GetTimestamp();
    // Returns the time left by the server's clock, which is negative once the end has passed. An end time of 0 gives 0.
    static TimeSpan GetRemainTime(long lEndTime);
    // Returns the start time plus one day, or the present time for 0.
    static long GetEndTime(long startTime);
    // Formats a date such as "20240131", with year, month and day as {0}, {1} and {2}.
    static std::string GetTimeFormatYYYYMMDD(std::string_view date, std::string_view format);
};

} // namespace game
