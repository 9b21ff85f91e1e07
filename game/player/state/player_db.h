// The server's record of the player, which any answer may carry. A member that it leaves out keeps its initial value, and that
// value changes nothing when the record is applied.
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

    struct intimacyDB {
        RECORD(intimacyDB)
        // The member's MEMBER_TYPE.
        int btid = 0;
        int lv = -1;
        // The experience within the level, and the experience that completes it.
        long exp = -1, exp_max = -1;
    };

    std::string uid;
    Json nick, comment;
    int theme = -1;
    long pic = -1;
    long exp = -1, exp_total = -1, exp_max = -1;
    int lv = -1;
    achvDB achv;
    // The gems are counted as all, free and paid ones.
    long gold = -1, gem = -1, gem_e = -1, gem_p = -1;
    int pvpticket = -1;
    // The server writes these as numbers or as texts.
    Json ap = -1, ap_leave_secs = -1, ap_loop_secs = -1;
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
