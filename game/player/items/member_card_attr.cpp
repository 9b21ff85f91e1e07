/*
 * Works out a card's evolution stage by comparing its level limit with two configured levels.
 */
#include "game/player/items/member_card_attr.h"
#include "game/app/system/defines.h"
#include "game/app/system/sys_defines.h"

namespace game {

NAMES(MEMBER_ABILITY_TYPE, NONE, MAT_ACTIVE, MAT_MANAGE, MAT_IDEA, MAT_DESIGN, E_MAX);

static long FirstLimit() { return CDefines::GetConfigureValue(CONFIGURE_TYPE::MEMBERCARD_2ND_MOBILE_REWARD_LV); }

static long SecondLimit() { return CDefines::GetConfigureValue(CONFIGURE_TYPE::MEMBERCARD_3RD_MOBILE_REWARD_LV); }

bool CMemberCardItemAttr::IsEv1Card() const { return LvLimit == FirstLimit(); }

bool CMemberCardItemAttr::IsEvo2Card() const { return LvLimit == SecondLimit(); }

bool CMemberCardItemAttr::CanFirstEvolution() const { return IsNotEvolutionCard() && EvLv == CSysDefines::MIN_GRADE_MAX_LEVEL; }

// IsEv1Card already ties LvLimit to the first limit, so such a card evolves exactly at its own
// level limit.
bool CMemberCardItemAttr::CanSecondEvolution() const { return IsEv1Card() && EvLv == FirstLimit(); }

// Goes by grade and evolving level, not by LvLimit, so its answer need not match IsEv1Card or
// IsEvo2Card.
bool CMemberCardItemAttr::IsEvoCard() const {
    return Grade >= CSysDefines::MIN_GEADE_EVOLUTION && EvLv != CSysDefines::MIN_GRADE_MAX_LEVEL;
}

} // namespace game
