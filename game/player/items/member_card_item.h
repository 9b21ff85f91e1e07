// A member card that the player owns, or one that is only shown: then its count is 0.
#pragma once
#include "game/common/records/card_db.h"
#include "game/player/items/item.h"
#include <array>

namespace game {

class CMemberCardItem : public CItem {
  public:
    CMemberCardItem() = default;

    explicit CMemberCardItem(const CARDDB& record) { SetCardItem(record); }

    void SetCardItem(const CARDDB& record); // what it is stays
    bool IsFeelReward() const; // a reward waits to be taken

    std::array<int, 4> GetAbilityOriginalValueParams() const { return CurAbility; }

    int CurLv = 0;
    long CurExp = 0, MaxExp = 0;
    int Read = 1; // 0: new
    int ProfileUsed = 0;
    std::array<int, 4> CurAbility{}, NextAbility{}; // active, manage, idea, design
    int evolutable = 0;
    int status = 1; // 0: its evolved stage has taken its place
    int before = 0; // the card from which it has evolved
    int represent = 0;
    std::vector<CARDLOCK> album_lock;
    std::vector<int> feel_rw, mobile_rw; // the state of each reward: -1 locked, 0 to be had, 1 taken
};

} // namespace game
