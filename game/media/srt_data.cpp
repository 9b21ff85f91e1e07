/*
 * Turns the two times of a subtitle cell into milliseconds, and accepts a time only if its whole
 * text fits the pattern.
 */
#include "game/media/srt_data.h"
#include "game/common/time_units.h"
#include <algorithm>
#include <cstdio>
#include <limits>

namespace game {

// Reads a time such as "00:01:02,500". Returns 0 for any other form.
static int ToMilliseconds(const std::string& time) {
    constexpr int FieldCount = 4;
    long hours, minutes, seconds, milliseconds;
    int charactersRead = 0;
    // %n stores the number of characters read and does not count as a field. "00:01:02,500" gives
    // 4 fields and 12 characters, then 62 seconds and 62500 ms. Text after the time makes the
    // lengths differ.
    int fieldsRead = std::sscanf(time.c_str(), "%9ld:%9ld:%9ld,%9ld%n", &hours, &minutes, &seconds, &milliseconds, &charactersRead);
    if (fieldsRead != FieldCount || charactersRead != int(time.size())) return 0;
    long wholeSeconds = hours * SecondsPerHour + minutes * SecondsPerMinute + seconds;
    return int(std::clamp<long>(wholeSeconds * MillisecondsPerSecond + milliseconds, 0, std::numeric_limits<int>::max()));
}

bool CSrtData::SetTimes(std::string_view startAndEnd) {
    size_t slash = startAndEnd.find('/');
    if (slash == startAndEnd.npos) return false;
    std::string_view end = startAndEnd.substr(slash + 1);
    timeStartMs = ToMilliseconds(std::string(startAndEnd.substr(0, slash)));
    // A second slash ends this half.
    timeEndMs = ToMilliseconds(std::string(end.substr(0, end.find('/'))));
    return true;
}

} // namespace game
