// Another player, as the server's friend lists describe them.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

struct FriendDB {
    RECORD(FriendDB)
    std::string t_uid, t_sovel, t_nick, t_agent, t_comment;
    // The seconds since their last access.
    long t_access_datetime = -1;
    long t_lv = -1, t_pic = -1;
    // Action points can be sent to them now.
    bool send = false;
};

} // namespace game
