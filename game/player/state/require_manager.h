// Checks whether the player has what a content or a price requires. A check changes nothing.
// Defined in wiring/require_manager.cpp.
#pragma once
#include "game/common/types/check_types.h"

namespace game {

struct ContentOpenData;

struct CRequire {
    CHECK_TYPES Type{};
    // A lower bound, an id or a category. It is 0 for an amount.
    long Value1 = 0;
    // An amount or an upper bound.
    int Value2 = 0;
};

class CRequireManager {
  public:
    static bool CheckCondition(const CRequire& require) { return CheckCondition(require.Type, require.Value1, require.Value2); }

    static bool CheckCondition(CHECK_TYPES type, long value1, long value2);
    // Returns whether the player has reached what unlocks this content.
    static bool MeetsRequirement(const ContentOpenData& content);
};

} // namespace game
