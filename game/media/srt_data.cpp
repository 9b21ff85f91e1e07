#include "game/media/srt_data.h"
#include <algorithm>
#include <cstdio>
#include <limits>

namespace game {
namespace {

int Milliseconds(const std::string& time) {
    long hours, minutes, seconds, rest;
    int read = 0;
    int fields = std::sscanf(time.c_str(), "%9ld:%9ld:%9ld,%9ld%n", &hours, &minutes, &seconds, &rest, &read);
    if (fields != 4 || read != int(time.size())) return 0;
    return int(std::clamp<long>(((hours * 60 + minutes) * 60 + seconds) * 1000 + rest, 0, std::numeric_limits<int>::max()));
}

} // namespace

bool CSrtData::SetTimes(std::string_view startAndEnd) {
    size_t slash = startAndEnd.find('/');
    if (slash == startAndEnd.npos) return false;
    std::string_view end = startAndEnd.substr(slash + 1);
    timeStartMs = Milliseconds(std::string(startAndEnd.substr(0, slash)));
    timeEndMs = Milliseconds(std::string(end.substr(0, end.find('/'))));
    return true;
}

} // namespace game
