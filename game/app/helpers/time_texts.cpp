/*
 * Splits times into days, hours, minutes and seconds and writes them as digits or as sentences
 * from the string table. Inputs become a TimeSpan in milliseconds first, and the public functions
 * mostly differ in the pattern or the string keys they pass to a shared helper. Two clocks are in
 * use: GetTimestamp reads the device's, GetRemainTime the server's.
 */
#include "game/app/helpers/time_texts.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "game/app/helpers/extensions.h"
#include "game/common/server_time_mgr.h"
#include "game/common/time_units.h"
#include "game/data/resources/strings.h"
#include <algorithm>
#include <cmath>

namespace game {

// Rounding can carry into the next second: 1.9996 gives 2000 milliseconds, which is shown as 2
// seconds.
TimeSpan TimeSpan::FromSeconds(double seconds) { return {std::lround(seconds * MillisecondsPerSecond)}; }

std::string TimeTexts::GetAgencyMMSSTime(double seconds) {
    TimeSpan span = TimeSpan::FromSeconds(std::max(seconds, 0.0));
    // Hours are folded into the minutes, but days are dropped, so 25 hours read "60: 00".
    return Format("{0}: {1:D2}", span.Hours() * MinutesPerHour + span.Minutes(), span.Seconds());
}

static std::string MinutesAndSeconds(const char* pattern, double seconds) {
    TimeSpan span = TimeSpan::FromSeconds(seconds);
    return Format(pattern, span.Minutes(), span.Seconds());
}

std::string TimeTexts::GetMMSSTime(double seconds) { return MinutesAndSeconds("{0:D2}: {1:D2}", seconds); }

std::string TimeTexts::GetMMSSTimeMilliSec(double milliseconds) {
    return MinutesAndSeconds("{0:D2} : {1:D2}", milliseconds / MillisecondsPerSecond);
}

std::string TimeTexts::GetMMSSTimeHUD(double seconds) { return MinutesAndSeconds("{0:D2}:{1:D2}", seconds); }

std::string TimeTexts::GetHHMMSSTime(TimeSpan span) { return Format("{0:D2}:{1:D2}:{2:D2}", span.Hours(), span.Minutes(), span.Seconds()); }

std::string TimeTexts::GetDDHHMMSSTime(double seconds) {
    TimeSpan span = TimeSpan::FromSeconds(seconds);
    // The day is written even when it is 0, unlike in the overload for a TimeSpan.
    return Format("{0}:", span.Days()) + GetHHMMSSTime(span);
}

std::string TimeTexts::GetDDHHMMSSTime(TimeSpan span) {
    return span.Days() < 1 ? GetHHMMSSTime(span) : Format("{0}D:", span.Days()) + GetHHMMSSTime(span);
}

// Holds the keys of the sentences, by the largest unit in them.
struct Sentences {
    const char *days, *hours, *minutes;
};

// The first unit above 0 picks the sentence, which also gets the next smaller unit: 93784 seconds
// are 1 day, 2 hours, 3 minutes and 4 seconds, and pass on 1 and 2. A span of zero or below falls
// through to minutes and seconds.
static std::string Remaining(TimeSpan span, const Sentences& keys) {
    if (span.Days() > 0) return GetStringFormat(keys.days, span.Days(), span.Hours());
    if (span.Hours() > 0) return GetStringFormat(keys.hours, span.Hours(), span.Minutes());
    return GetStringFormat(keys.minutes, span.Minutes(), span.Seconds());
}

std::string TimeTexts::GetTimeFormat(long seconds) {
    return Remaining({seconds * MillisecondsPerSecond}, {"Shop_Time_Remaining_1", "Shop_Time_Remaining_4", "Shop_Time_Remaining_5"});
}

std::string TimeTexts::GetTimeFormat2(long seconds) {
    return Remaining({seconds * MillisecondsPerSecond}, {"shop_Time_Remaining_6", "Shop_Time_Remaining_2", "Shop_Time_Remaining_3"});
}

std::string TimeTexts::GetDDHHMMSS(double seconds) {
    TimeSpan span = TimeSpan::FromSeconds(seconds);
    // The test needs the total, because Seconds() wraps at 60 and is 0 for two full minutes.
    // Negative spans end here too.
    if (span.TotalSeconds() < SecondsPerMinute) return GetStringFormat("Common_Notification_Remaining_Sec", span.Seconds());
    return Remaining(span, {"Mail_Time_Remaining_Day", "Shop_Time_Remaining_2", "Shop_Time_Remaining_3"});
}

std::string TimeTexts::DaysAndHours(TimeSpan span) {
    if (span.Hours() == 0) return GetStringFormat("Common_Notification_Remaining_Day", span.Days());
    return GetStringFormat("Mail_Time_Remaining_Day", span.Days(), span.Hours());
}

long TimeTexts::GetTimestamp() { return Time::Utc() / MillisecondsPerSecond; }

TimeSpan TimeTexts::GetRemainTime(long lEndTime) {
    // The end is in seconds and the server's time in milliseconds: an end of 100 at 98500 leaves
    // 1500 milliseconds.
    return lEndTime ? TimeSpan{lEndTime * MillisecondsPerSecond - ServerTimeMgr::GetInterpolationTime()} : TimeSpan();
}

long TimeTexts::GetEndTime(long startTime) { return startTime ? startTime + SecondsPerDay : GetTimestamp(); }

std::string TimeTexts::GetTimeFormatYYYYMMDD(std::string_view date, std::string_view format) {
    // The bounds check comes first because substr throws for a start past the end. A date of
    // "202401" thus has day 0.
    auto part = [date](size_t from, size_t length) { return from < date.size() ? Extensions::ToInt32(date.substr(from, length)) : 0; };
    return Format(format, part(0, 4), part(4, 2), part(6, 2));
}

} // namespace game
