// The kinds of items, as their table numbers them.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

enum class NORMAL_ITEM_TYPE { NULL_, CONSUME, MATERIAL, BUSINESS_CARD, MUSIC_PLAYER, EVENT_ITEM, ITEM_TYPE_MAX };
const EnumName* NamesOf(NORMAL_ITEM_TYPE);

// The numbers begin anew for each main type, which the prefix names.
enum NORMAL_ITEM_SUBTYPE {
    SUBTYPE_NULL = 0,
    C_GACHA_TICKET = 1,
    C_USERNAME_CHANGE = 2,
    M_LV = 1,
    M_STAR = 2,
    M_EVOLUTION = 3,
    M_STAR_POWDER = 4,
    M_MEMBER_CARD_PIECE = 5,
    BC_BUSINESS = 1,
    BC_MANAGEMENT = 2,
    BC_PRODUCE = 3,
    BC_MAKING = 4,
    MP_BGM = 1,
    MP_READING = 2,
    MP_ALARM = 3,
    MP_TIMER = 4,
    EI_EFFECT_SOUND = 1,
    EI_STATE = 2,
    EI_FINANCE = 3,
    EI_EXERCISE = 4,
    EI_PERFORMANCE = 5,
    EI_FASHION = 6,
    EI_MEDIA = 7,
    EI_PLAN = 8,
    EI_LEADERSHIP = 9,
    EI_ADLIB = 10,
};

enum class ITEM_RARE_LIMIT { ITEM_RARE_NORMAL = 1, ITEM_RARE_RARE, ITEM_RARE_UNIQUE, ITEM_RARE_LEGENDLY, ITEM_RARE_TRANSCEND };
const EnumName* NamesOf(ITEM_RARE_LIMIT);

} // namespace game
