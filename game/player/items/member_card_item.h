// A member card that the player owns, or one that is only shown: then its count is 0.
#pragma once
#include "game/common/records/card_db.h"
#include "game/player/items/item.h"
#include <array>

namespace game {

class CMemberCardItemAttr;

// One number for each ability, in the order Active, Manage, Idea, Design.
constexpr int AbilityCount = 4;
using Abilities = std::array<int, AbilityCount>;

class CMemberCardItem : public CItem {
  public:
    CMemberCardItem() = default;

    explicit CMemberCardItem(const CARDDB& record) { SetCardItem(record); }

    // Takes over the server's record. The attribute, which says what card it is, stays.
    void SetCardItem(const CARDDB& record);
    // Returns whether a level reward or a phone reward can be claimed.
    bool IsFeelReward() const;
    // Returns null when the attribute is missing or is not a card's.
    std::shared_ptr<CMemberCardItemAttr> GetMemberCardItemAttr() const;
    // Returns the copies that all photo albums hold.
    int LockCount() const;

    // Returns the copies that can be exchanged: one always stays, and so do the locked ones. It may be negative.
    int SpareCount() const { return ItemCount - LockCount() - 1; }

    // During a mission, today's condition raises some abilities. An index is 0 to 3, and a weight of 10000 counts fully.
    // The sums are formed in single precision, which the missions' scores depend on.
    bool IsAbilityRaised(int index) const;
    long GetAbilityBuffValue(int index) const;
    // Returns the four raised abilities.
    Abilities GetAbilityOriginalValueParams() const;

    // Returns the sum of the four raised abilities.
    long GetAbilityOriginalValue() const { return GetAbilityOriginalValueByPart(1, 1, 1, 1); }

    // Returns the sum of the raised abilities whose flag is at least 1.
    long GetAbilityOriginalValueByPart(int active, int manage, int idea, int design) const;

    // Returns one ability without any raise.
    long GetAbilityOriginalValueByPart(int index) const { return CurAbility.at(index); }

    // Returns one raised ability times its weight, truncated.
    long GetAbilityAddValue(int index, int weight) const;
    // Returns the sum of those terms, over the abilities whose weight is at least 1.
    long GetAbilityAddValue(int active, int manage, int idea, int design) const;

    long GetAbilitySumValue(int active, int manage, int idea, int design) const { return GetAbilityAddValue(active, manage, idea, design); }

    int CurLv = 0;
    long CurExp = 0, MaxExp = 0;
    // It is 0 until the player has seen the card.
    int Read = 1;
    // It is 1 once the card has been the profile picture.
    int ProfileUsed = 0;
    Abilities CurAbility{}, NextAbility{};
    // It is 1 once the card has reached the level of its next evolution.
    int evolutable = 0;
    // It is 0 once the evolved stage has taken the card's place.
    int status = 1;
    // The id of the stage from which the card has evolved, or 0.
    int before = 0;
    // The stage whose picture the card shows: the base (0), the first evolution (1) or the second (2).
    int represent = 0;
    std::vector<CARDLOCK> album_lock;
    // The states of the level rewards and of the phone rewards: locked (-1), claimable (0) or claimed (1).
    std::vector<int> feel_rw, mobile_rw;
};

} // namespace game
