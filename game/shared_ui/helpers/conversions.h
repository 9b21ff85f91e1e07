// One kind of value for another.
#pragma once
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/common/types/intimacy_reward.h"
#include <cmath>
#include <stdexcept>

namespace game {

struct GachaReward;

struct Conversions {
    // Puts the player's name in the place of "{user}".
    static std::string ToUserNameString(std::string text);

    static std::vector<CIntimacyReward> ToIntimacyReward(const std::vector<GachaReward>& rewards);

    template <class T> static int GetEnumValue(std::string_view name) { return GetEnumValue(NamesOf(T()), name); }

    // Finds a member by its name in any letter case. Returns 0 for an empty name, and -1 for an unknown one.
    static int GetEnumValue(const EnumName* names, std::string_view name);

    // Converts between texts and numbers of any type. A text that is no such number throws std::invalid_argument.
    template <class T, class L> static std::vector<T> ChangeTypeConvertList(const L& list) {
        std::vector<T> converted;
        for (const auto& value : list) converted.push_back(ChangeType<T>(value));
        return converted;
    }

  private:
    template <class T, class From> static T ChangeType(const From& value) {
        if constexpr (std::is_same_v<T, std::string>) {
            return Format("{0}", value);
        } else if constexpr (std::is_convertible_v<From, std::string_view>) {
            auto number = std::is_integral_v<T> ? std::optional<T>(ToInteger(value)) : std::optional<T>(ToNumber(value));
            if (!number) throw std::invalid_argument("no number: " + std::string(value));
            return *number;
        } else if constexpr (std::is_integral_v<T> && std::is_floating_point_v<From>) {
            return T(std::nearbyint(value));
        } else {
            return T(value);
        }
    }
};

} // namespace game
