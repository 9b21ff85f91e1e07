// One mail, as the server sends it.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct MailDB {
    RECORD(MailDB)
    long idx = -1;
    // The kind of mail, a MAILDB_TYPE.
    int tag = -1;
    std::string subject, contents;
    // The values for the subject's placeholders.
    std::vector<std::string> arguments;
    // The attachment's REWARD_TYPE, its id and its amount.
    int att_type = 0;
    int att_id = 0, att_cnt = 0;
    int remain_time = 0;
    int read = 0; // 1: received
    int status = 0; // 0: new
    long icon_id = 0;
    long expired_in_secs = 0;
};

} // namespace game
