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
    // The index of a level tier's state in the owned card's feel_rw.
    int IntimacyIndex = 0;
    // The card level that opens the tier.
    int IntimacyLv = 0;
    std::vector<CIntimacyReward> IntimacyRewardList;
    // A phone event comes with the card (1), is a special one (2) or comes at the highest level (3). A level tier has -1.
    int RewardTypeMobile = -1;
    // The id of the phone event.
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

    // Takes the thumbnail's place while a tutorial runs, unless it is 0.
    long TutorialThumbnailID = 0;
    // How far small frames move the thumbnail up, in pixels of its sprite.
    float SmallThumanil = 0;
    // The level at which the card can evolve.
    int EvLv = 0;
    // The ids of the next and the previous stage, or 0.
    long EvCard = 0, BeforeCard = 0;
    // The id of the evolution recipe.
    long EvInfo = 0;
    int Grade = 0, LvLimit = 0, Temper = 0;
    OrderedMap<MEMBER_ABILITY_TYPE, int> DicBasicAbility;
    // The row that says what the abilities gain with each level.
    long LvTableID = 0;
    int LvLink = 0;
    std::vector<CardMissionRewardAttr> CardMossionReward;
    // The row of the navigation table that lists where the card can be obtained.
    int Navi = 0;
};

} // namespace game
