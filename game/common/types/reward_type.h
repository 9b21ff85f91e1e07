// What can be given, owned and paid.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class REWARD_TYPE {
    NONE = 0,
    ACCOUNT_EXP = 1,
    ACHIEVE_EXP = 2,
    INTIMACY_EXP = 3,
    AP = 4,
    GOLD = 5,
    GEM = 6,
    GACHA_MILEAGE = 7,
    PVP_TICKECT = 8,
    CLOUD = 10,
    MEMBER_CARD = 11,
    ITEM = 12,
    COSTUME = 13,
    MOBILE_EVENT = 14,
    CUTSCENE_STORY = 15,
    PICTURE = 16,
};
const EnumName* NamesOf(REWARD_TYPE);

// The values are those of REWARD_TYPE.
enum class CURRENCY_TYPE { AP = 4, GOLD = 5, GEM = 6, GACHA_MILEAGE = 7, PVP_TICKECT = 8, CLOUD = 10 };
const EnumName* NamesOf(CURRENCY_TYPE);

enum class ITEM_TYPE { NULL_ = 0, NORMAL_ITEM = 1, COSMETIC = 2, MEMBER_CARD = 3, ITEM_TYPE_MAX = 4 };
const EnumName* NamesOf(ITEM_TYPE);

} // namespace game
