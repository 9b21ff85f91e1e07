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
    long start_ts = 0, end_ts = 0, remain_ts = 0; // in seconds
    long gap_time = 0; // between two showings, in minutes
    std::string show_time; // of one showing, in seconds
    std::vector<RealTimeNoticeLanguage> language;
};

} // namespace game
