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

struct CARDLOCK { // copies of the card that a photo album holds
    RECORD(CARDLOCK)
    long gdid = 0;
    int cnt = 0;
};

struct CARDDB : ITEMDB {
    RECORD(CARDDB)
    int lv = 0;
    long exp = 0, exp_max = 0;
    int read = 0; // 0: new
    int profile_used = 0; // 0: never yet the player's picture
    int evolutable = 0;
    int status = 1; // 0: its evolved stage has taken its place
    int before = 0; // the card from which it has evolved
    int represent = 0;
    int grade = -1;
    CARDABILITY z;
    std::vector<CARDLOCK> album_lock;
    std::vector<int> feel_rw, mobile_rw; // the state of each reward: -1 locked, 0 to be had, 1 taken
};

} // namespace game
