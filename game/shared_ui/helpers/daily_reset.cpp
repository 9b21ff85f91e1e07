/*
 * Expresses the day change as a local time in a text and as a running day number. Both start from
 * ResetHourUtc, so they move together if it changes.
 */
#include "game/shared_ui/helpers/daily_reset.h"
#include "engine/text/format.h"
#include "game/common/server_time_mgr.h"
#include "game/common/time_units.h"
#include "game/data/resources/strings.h"
#include "game/sdk/services/util.h"

namespace game {
using namespace engine;

constexpr long ResetHourUtc = 5;

static long OffsetMinutes(std::string_view zone) {
    constexpr size_t SignAndHours = 3, Digits = 2;
    long hours = ToInteger(zone.substr(0, SignAndHours)).value_or(0);
    long minutes = zone.size() >= SignAndHours + Digits ? ToInteger(zone.substr(zone.size() - Digits)).value_or(0) : 0;
    // The hours carry their own sign but the minutes do not: "-03:30" gives -180 - 30 = -210.
    // Testing the text also covers "-00:30", whose hours are 0.
    return hours * MinutesPerHour + (zone.starts_with('-') ? -minutes : minutes);
}

std::string DailyResetText(std::string_view key, std::string_view timeZone) {
    // The extra day keeps the sum positive west of UTC: "-08:00" gives 1740 - 480 = 1260, which is
    // 21:00.
    long minutes = (HoursPerDay + ResetHourUtc) * MinutesPerHour + OffsetMinutes(timeZone);
    long hour = minutes / MinutesPerHour % HoursPerDay;
    // Midnight is written as 24, not 00.
    return Format(GetString(key), Format("{0:D2}", hour == 0 ? HoursPerDay : hour), Format("{0:D2}", minutes % MinutesPerHour));
}

std::string DailyResetText(std::string_view key) { return DailyResetText(key, CorvaneS::Util::GetTimeZone()); }

long GameDay() {
    long now = ServerTimeMgr::GetInterpolationTime() / MillisecondsPerSecond;
    // Moving the clock back by the reset hour lets the division step at 05:00, so 04:59 UTC still
    // belongs to the day before.
    return (now - ResetHourUtc * SecondsPerHour) / SecondsPerDay;
}

} // namespace game
