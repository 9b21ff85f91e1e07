// One kind of value for another.
#pragma once
#include "engine/core/describe.h"
#include "game/common/types/intimacy_reward.h"

namespace game {

struct GachaReward;

struct Conversions {
    // Puts the player's name in the place of "{user}".
    static std::string ToUserNameString(std::string text);

    static std::vector<CIntimacyReward> ToIntimacyReward(const std::vector<GachaReward>& rewards);

    template <class T> static int GetEnumValue(std::string_view name) { return GetEnumValue(NamesOf(T()), name); }

    static int GetEnumValue(const EnumName* names, std::string_view name); // in any letter case; none: -1, and 0 for ""

    template <class T, class L> static std::vector<T> ChangeTypeConvertList(const L& list) { return {list.begin(), list.end()}; }
};

} // namespace game
