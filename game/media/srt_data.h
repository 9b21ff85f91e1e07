// One line of a film's subtitles, as the string tables hold them.
#pragma once
#include <string>
#include <string_view>

namespace game {

struct CSrtData {
    std::string text;
    // The name of the film's file, without its folder and extension.
    std::string movieSrt;
    int seq = 0;
    // The caption is no longer shown at its end time.
    int timeStartMs = 0, timeEndMs = 0;

    bool IsTime(float ms) const { return float(timeStartMs) <= ms && ms < float(timeEndMs); }

    bool IsBefore(float ms) const { return float(timeStartMs) < ms && float(timeEndMs) < ms; }

    // Reads both times from a cell such as "00:01:02,500/00:01:04,000". A half of another form gives 0.
    // Returns false if there are no two halves.
    bool SetTimes(std::string_view startAndEnd);
};

} // namespace game
