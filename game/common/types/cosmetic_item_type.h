// What a member can wear.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class COSMETIC_ITEM_TYPE {
    COSMETIC_NULL = 0,
    COSMETIC_ONEPIECE = 1,
    COSMETIC_HEAD = 2,
    COSMETIC_TOP = 3,
    COSMETIC_BOTTOM = 4,
    COSMETIC_BG = 5,
    COSMETIC_MAX = 5, // the last that is worn; the others are only placed
    COSMETIC_STICKER = 6,
    COSMETIC_SPEECH = 7,
};
const EnumName* NamesOf(COSMETIC_ITEM_TYPE);

} // namespace game
