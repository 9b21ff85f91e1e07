// What a member card is: its picture, grade and abilities, what it evolves into, and the rewards on its way.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/types/intimacy_reward.h"
#include "game/player/items/item_attr.h"

namespace game {

enum class MEMBER_ABILITY_TYPE { NONE = 0, MAT_ACTIVE = 1, MAT_MANAGE = 2, MAT_IDEA = 3, MAT_DESIGN = 4, E_MAX = 4 };
const EnumName* NamesOf(MEMBER_ABILITY_TYPE);

struct CardMissionRewardAttr { // one tier: what a level of the card gives, or an event of the phone
    int IntimacyIndex = 0; // of a level's tier: where the owned card keeps its state
    int IntimacyLv = 0; // of the card
    std::vector<CIntimacyReward> IntimacyRewardList;
    int RewardTypeMobile = -1; // 1 with the card, 2 special, 3 at the highest level; -1: no event of the phone
    long RewardMobileIdx = 0;
};

class CMemberCardItemAttr : public CItemAttr {
  public:
    bool IsEv1Card() const;
    bool IsEvo2Card() const;

    bool IsNotEvolutionCard() const { return !IsEv1Card() && !IsEvo2Card(); }

    bool IsEvoMax() const { return EvCard <= 0; }

    // Returns whether the card stops at EvLv to evolve.
    bool HasNextEvolution() const { return EvLv != 0 && !IsEvoMax(); }

    bool CanFirstEvolution() const;
    bool CanSecondEvolution() const;
    bool IsEvoCard() const;

    long TutorialThumbnailID = 0; // shown instead of the thumbnail while a tutorial runs; 0: none
    float SmallThumanil = 0; // how far small frames move the picture up, in parts of its height
    int EvLv = 0; // the level at which it can evolve
    long EvCard = 0, BeforeCard = 0; // into what, and from what
    long EvInfo = 0; // the recipe
    int Grade = 0, LvLimit = 0, Temper = 0;
    OrderedMap<MEMBER_ABILITY_TYPE, int> DicBasicAbility;
    long LvTableID = 0; // how it grows
    int LvLink = 0;
    std::vector<CardMissionRewardAttr> CardMossionReward;
    int Navi = 0; // where it can be had
    bool isBonus = false; // a widget marks it while an event favours it
};

} // namespace game
