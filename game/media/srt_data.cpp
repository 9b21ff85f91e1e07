#include "game/media/srt_data.h"
#include <cstdio>

namespace game {
namespace {

int Milliseconds(const std::string& time) {
    int hours, minutes, seconds, rest, read = 0;
    bool isWhole = std::sscanf(time.c_str(), "%d:%d:%d,%d%n", &hours, &minutes, &seconds, &rest, &read) == 4 && read == int(time.size());
    return isWhole ? ((hours * 60 + minutes) * 60 + seconds) * 1000 + rest : 0;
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
