// What a member card is: its picture, grade and abilities, what it evolves into, and the rewards on its way.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/types/intimacy_reward.h"
#include "game/player/items/item_attr.h"

namespace game {

enum class MEMBER_ABILITY_TYPE { NONE = 0, MAT_ACTIVE = 1, MAT_MANAGE = 2, MAT_IDEA = 3, MAT_DESIGN = 4, E_MAX = 4 };
const EnumName* NamesOf(MEMBER_ABILITY_TYPE);

// One reward tier of a card: what reaching a level gives, or an event of the phone.
struct CardMissionRewardAttr {
    int IntimacyIndex = 0; // the place of a level tier's state in the owned card's feel_rw
    int IntimacyLv = 0; // the card level that opens the tier
    std::vector<CIntimacyReward> IntimacyRewardList;
    int RewardTypeMobile = -1; // 1: comes with the card, 2: special, 3: at the highest level, -1: this is a level tier
    long RewardMobileIdx = 0; // the id of the phone event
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

    long TutorialThumbnailID = 0; // takes the thumbnail's place while a tutorial runs; 0: there is none
    float SmallThumanil = 0; // how far small frames move the thumbnail up, in pixels of its sprite
    int EvLv = 0; // the level at which it can evolve
    long EvCard = 0, BeforeCard = 0; // the next and the previous stage; 0: there is none
    long EvInfo = 0; // the id of its evolution recipe
    int Grade = 0, LvLimit = 0, Temper = 0;
    OrderedMap<MEMBER_ABILITY_TYPE, int> DicBasicAbility;
    long LvTableID = 0; // the row that says what its abilities gain per level
    int LvLink = 0;
    std::vector<CardMissionRewardAttr> CardMossionReward;
    int Navi = 0; // the row that says where the card can be obtained
    bool isBonus = false; // the card widgets set this while an event favours the card
};

} // namespace game
