// One line of a film's subtitles, as the string tables hold them.
#pragma once
#include <string>
#include <string_view>

namespace game {

struct CSrtData {
    std::string text;
    std::string movieSrt; // the film's file, without folder and ending
    int seq = 0;
    int timeStartMs = 0, timeEndMs = 0; // at its end it is gone already

    bool IsTime(float ms) const { return float(timeStartMs) <= ms && ms < float(timeEndMs); }

    bool IsBefore(float ms) const { return float(timeStartMs) < ms && float(timeEndMs) < ms; }

    // "00:01:02,500/00:01:04,000"; a half that is no such time is 0. False: there are no two halves.
    bool SetTimes(std::string_view startAndEnd);
};

} // namespace game
