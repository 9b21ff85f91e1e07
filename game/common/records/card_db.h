// The server's record of an owned member card.
#pragma once
#include "game/common/records/item_db.h"

namespace game {

struct CARDABILITY {
    RECORD(CARDABILITY)
    std::string Name;
    int CurActive = 0, CurManage = 0, CurIdea = 0, CurDesign = 0;
    int NextActive = 0, NextManage = 0, NextIdea = 0, NextDesign = 0;
};

// Tells how many copies of the card a photo album holds.
struct CARDLOCK {
    RECORD(CARDLOCK)
    long gdid = 0;
    int cnt = 0;
};

struct CARDDB : ITEMDB {
    RECORD(CARDDB)
    int lv = 0;
    long exp = 0, exp_max = 0;
    // It is 0 until the player has looked at the card.
    int read = 0;
    // It is 0 until the card has been the player's profile picture.
    int profile_used = 0;
    int evolutable = 0;
    // It is 0 once the evolved stage has taken the card's place.
    int status = 1;
    // The card from which this one has evolved.
    int before = 0;
    int represent = 0;
    int grade = -1;
    CARDABILITY z;
    std::vector<CARDLOCK> album_lock;
    // The state of each reward: locked (-1), waiting (0) or taken (1).
    std::vector<int> feel_rw, mobile_rw;
};

} // namespace game
