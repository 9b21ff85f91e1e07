// The server's record of the player. Any answer may bring one; what it does not carry stays at its initial value here, which
// changes nothing.
#pragma once
#include "engine/data/json.h"
#include "game/common/records/agency_records.h"
#include "game/common/types/player_status.h"

namespace game {

struct PlayerDB {
    RECORD(PlayerDB)

    struct achvDB {
        RECORD(achvDB)
        int lv = -1;
        long exp = -1, exp_max = -1;
    };

    struct intimacyDB { // with a member
        RECORD(intimacyDB)
        int btid = 0;
        int lv = -1;
        long exp = -1, exp_max = -1; // within this level, and to the next
    };

    std::string uid;
    Json nick, comment;
    int theme = -1;
    long pic = -1;
    long exp = -1, exp_total = -1, exp_max = -1;
    int lv = -1;
    achvDB achv;
    long gold = -1, gem = -1, gem_e = -1, gem_p = -1; // gems: all, free, paid
    int pvpticket = -1;
    Json ap = -1, ap_leave_secs = -1, ap_loop_secs = -1; // numbers or texts
    int ap_max = -1;
    long mileage = -1, mileage_max = -1;
    long starpt = -1, cloud = -1;
    COPPA_STATUS coppa_status = COPPA_STATUS::NOT_VIEW;
    int tutorial = -1;
    std::vector<long> tutorial_random;
    std::vector<intimacyDB> intimacy;
    std::vector<AgencyStatData> agent;
    std::string sovel;
};

} // namespace game
