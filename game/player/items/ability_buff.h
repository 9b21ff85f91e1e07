// The raise that today's condition gives to the abilities of member cards.
#pragma once
#include "game/common/records/today_condition_info.h"
#include "game/common/types/member_type.h"

namespace game {

// The kinds of bonus, as a condition's effect numbers them.
constexpr int FlatBonus = 1;
constexpr int PercentBonus = 2;

// Returns whether the condition is for this member, or for all of them.
bool FavoursMember(const TodayConditionInfo& condition, MEMBER_TYPE member);
// Returns whether the condition is for the ability at this index (0 to 3), or for all of them.
bool FavoursAbility(const TodayConditionInfo& condition, int index);
// Returns the value with the condition's bonus. An unknown kind of bonus leaves it as it is.
int RaiseAbility(const TodayConditionInfo& condition, int value);

// Returns whether the mission in play counts today's condition. Defined in wiring/player.cpp.
bool IsTodayConditionApplied();

} // namespace game
