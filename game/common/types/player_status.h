// The player's values, by the numbers under which all features ask for them.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

// Gives fixed numbers to the player's values and to the COPPA states, and declares for both an
// overload of NamesOf, which the argument's type selects. The numbers have gaps, such as those
// from 31 to 36 and from 41 to 43, so a loop over the range meets values without an enumerator.
enum class PLAYER_STATUS {
    PUSH_TOKEN = 0,
    ACCOUNT_TOKEN = 1,
    P_ID = 2,
    USER_ID = 3,
    NICK = 4,
    CORP_NAME = 5,
    JOIN_TIME = 6,
    SOVEL = 7,
    LV = 8,
    EXP = 9,
    MAX_EXP = 10,
    AP = 11,
    AP_MAX = 12,
    AP_LEAVE_SEC = 13,
    AP_LOOP_SEC = 14,
    GAME_MONEY = 15,
    GEM = 16,
    GEM_FREE = 17,
    GEM_PAY = 18,
    INTRODUCE_MENT = 19,
    PROFILEIMAGE = 20,
    MAIN_THEME = 21,
    ACHIEVE_LEVEL = 22,
    ACHIEVE_EXP = 23,
    ACHIEVE_MAX_EXP = 24,
    PVP_TICKET = 25,
    GACHA_MILEAGE = 26,
    PRE_GACHA_MILEAGE = 27,
    GACHA_MILEAGE_MAX = 28,
    HEART = 29,
    CLOUD = 30,
    CASH_MONEY = 31,
    COPPA = 36,
    TUTORIAL = 39,
    TUTORIAL_RANDOM = 40,
    EXP_TOTAL = 41,
    PRE_LV = 43,
};
const EnumName* NamesOf(PLAYER_STATUS);

// ERR is negative, so a value of this type cannot index an array as it is.
enum class COPPA_STATUS { ERR = -1, NONE = 0, NOT_VIEW = 1, ADULT = 2, CHILD_WAIT = 3, CHILD_ALLOW = 4, CHILD_CANCEL = 5 };
const EnumName* NamesOf(COPPA_STATUS);

} // namespace game
