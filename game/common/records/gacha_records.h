// The server's records of draws and gacha boards.
#pragma once
#include "game/common/records/reward_db.h"

namespace game {

struct GachaReward { // of one draw
    RECORD(GachaReward)
    int gold = 0, gem = 0, ap = 0;
    std::vector<RewardDB::itemReward> items;
    std::vector<RewardDB::costumeReward> costums;
};

struct GachaBoardSelection { // an opened slot
    RECORD(GachaBoardSelection)
    int position = 0;
    int rw_t = 0;
    long rw_i = 0;
    int rw_cnt = 0;
    std::optional<ChangeStylingReward> real; // given instead of a styling reward that the player already had
};

struct GachaBoardRate { // one kind of reward of a board
    RECORD(GachaBoardRate)
    float r = 0; // its chance now, in percent
    int t = 0;
    long i = 0;
    int c = 0;
    int lc = 0, tc = 0; // slots of this kind: still hidden, in all
    std::vector<ChangeStylingReward> sub; // what a styling box holds
};

struct GachaBoardData {
    RECORD(GachaBoardData)
    int group_id = 0;
    long board_id = 0;
    int evt_idx = 0;
    unsigned char started = 0; // 0 not yet, 1 running, 2 complete
    float card_rate = 0;
    long leave_secs = 0;
    int selections_cnt = 0;
    std::vector<long> deal_cards;
    std::vector<GachaBoardSelection> selections;
    std::vector<GachaBoardRate> all_rate;
    long select_card = 0;
};

} // namespace game
