// A notice of the server that is shown again and again until it ends.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct RealTimeNoticeLanguage {
    RECORD(RealTimeNoticeLanguage)
    std::string lang_code; // "KR"
    std::string message;
};

struct RealTimeNotice {
    RECORD(RealTimeNotice)
    // The first two are Unix times. All three are in seconds.
    long start_ts = 0, end_ts = 0, remain_ts = 0;
    // The time between two showings, in minutes.
    long gap_time = 0;
    // One showing lasts this many seconds.
    std::string show_time;
    std::vector<RealTimeNoticeLanguage> language;
};

} // namespace game
