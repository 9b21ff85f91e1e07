#include "game/player/items/ability_buff.h"

namespace game {

constexpr int MatchesAll = 0;

bool FavoursMember(const TodayConditionInfo& condition, MEMBER_TYPE member) {
    return condition.member.effect_type == MatchesAll || condition.member.effect_type == int(member);
}

bool FavoursAbility(const TodayConditionInfo& condition, int index) {
    return condition.state.effect_type == MatchesAll || condition.state.effect_type == index + 1;
}

int RaiseAbility(const TodayConditionInfo& condition, int value) {
    const TodayConditionInfo_SlotInfo& effect = condition.effect;
    if (effect.effect_type == FlatBonus) return value + effect.effect_value;
    if (effect.effect_type == PercentBonus) return value + int(float(effect.effect_value) / 100.f * float(value));
    return value;
}

} // namespace game
