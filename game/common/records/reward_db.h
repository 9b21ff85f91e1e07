// What an answer has granted: amounts, not balances.
#pragma once
#include "game/common/records/card_db.h"
#include "game/common/records/item_db.h"

namespace game {

// Names a stage that opens later.
struct StageLock {
    RECORD(StageLock)
    int gdid = 0, remain_time = 0;
};

struct RewardDB {
    RECORD(RewardDB)

    struct intimacyReward {
        RECORD(intimacyReward)
        // The member's MEMBER_TYPE.
        int btid = 0;
        int amount = -1;
    };

    struct itemReward {
        RECORD(itemReward)
        long gdid = 0;
        int cnt = 0;
        bool isBonus = false;
        // In this record and the next two, this is the server's record of the owned thing after the grant.
        ITEMDB inven;
    };

    struct cardReward {
        RECORD(cardReward)
        long gdid = 0;
        int cnt = 0;
        CARDDB inven;
    };

    struct costumeReward {
        RECORD(costumeReward)
        long gdid = 0;
        int cnt = 0;
        COSTUMEDB inven;
    };

    std::optional<long> exp, ap;
    std::optional<int> gold, gem, cloud, mileage, pvpticket;
    std::vector<intimacyReward> intimacy;
    std::vector<itemReward> items;
    std::vector<cardReward> mcards;
    std::vector<costumeReward> costums;
    StageLock timelock;
};

// Names a reward by its type, id and count.
struct ChangeStylingReward {
    RECORD(ChangeStylingReward)
    int rw_t = 0;
    long rw_i = 0;
    int rw_cnt = 0;
};

} // namespace game
