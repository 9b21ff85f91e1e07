// The server's records of draws and gacha boards.
#pragma once
#include "game/common/records/reward_db.h"

namespace game {

// The reward of one draw.
struct GachaReward {
    RECORD(GachaReward)
    int gold = 0, gem = 0, ap = 0;
    std::vector<RewardDB::itemReward> items;
    std::vector<RewardDB::costumeReward> costums;
};

// An opened slot of a gacha board.
struct GachaBoardSelection {
    RECORD(GachaBoardSelection)
    int position = 0;
    int rw_t = 0;
    long rw_i = 0;
    int rw_cnt = 0;
    // The reward given in place of a styling reward that the player already had.
    std::optional<ChangeStylingReward> real;
};

// One kind of reward on a gacha board.
struct GachaBoardRate {
    RECORD(GachaBoardRate)
    // The current chance of this kind, in percent.
    float r = 0;
    int t = 0;
    long i = 0;
    int c = 0;
    // The number of slots of this kind that are still hidden, and their total.
    int lc = 0, tc = 0;
    // The contents of a styling box.
    std::vector<ChangeStylingReward> sub;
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
