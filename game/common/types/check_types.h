// What a requirement asks for; most also serve as ids of contents that unlock.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

// Numbers the kinds of requirement explicitly, so that adding or moving an entry leaves the other
// values unchanged. A new entry needs a free number of its own, because the language accepts two
// names for one value without complaint.
enum class CHECK_TYPES {
    NULL_ = 0,
    GOLD = 1,
    GEM = 2,
    PVP_POINT = 3,
    AP = 4,
    LEVEL = 5,
    MEMBER_INTIMACY_LV = 6,
    HEART = 7,
    GACHA_MILEAGE = 8,
    COSTUME = 101,
    MEMBER_CARD = 102,
    COSTUME_SET = 103,
    SHOP = 104,
    COLLECTION = 105,
    ACHIEVEMENT = 106,
    ACHIEVE_LEVEL = 107,
    ATTENDENCE = 108,
    FRIEND = 109,
    AGENCY = 111,
    MAIL = 112,
    DOWNLOAD = 113,
    OPTION = 114,
    MAIN_LOBBY = 115,
    MAIN_QUEST = 116,
    EVENT_STAGE = 158,
    PHOTO_ALBUM = 180,
    // The numbers step back here from 180 to 150. An entry without a number placed after this one
    // would become 151, the same as MAIN_STREAM_MISSION.
    MAIN_STREAM_CHAPTER = 150,
    MAIN_STREAM_MISSION = 151,
    MAIN_STREAM_MISSION_COUNT = 152,
    MAIN_STREAM_MISSION_COUNT_3STAR = 153,
    SCENARIO_MISSION = 154,
    SCENARIO_MISSION_COUNT = 155,
    DAILY_WEEKLY_QUEST = 160,
    MOBILE = 170,
    SOUND = 171,
    GACHA = 190,
    GACHA_BOARD = 191,
    CARD_LV = 200,
    CARD_STAR = 201,
    STAFF_LV = 202,
    BINGO = 224,
    ITEM_CUR_COUNT = 300,
    ANOTHER_TWO = 350,
    TUTORIAL = 400,
    AGENCY_ROOMS = 500,
    TODAYCONDITION = 501,
    EVENT_ACHIEVEMENT = 502,
    SHOP_MAGIC = 503,
    ARCHIVE = 802,
};
const EnumName* NamesOf(CHECK_TYPES);

} // namespace game
