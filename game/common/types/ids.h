// The ids by which the features of the game name scenes, screens and contents.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

// The ids of the director's scenes.
struct CSceneId {
    static constexpr int MAIN_PAGE_SCENE = 0, MAIN_STREAM_MAP_SCENE = 1, LOGO_SCENE = 2, MAIN_STREAM_MISSION_SCENE = 3, SCENARIO_SCNE = 4,
                         SHOP_SCENE = 5, LAUNCHER = 8, SAMPLE_PAGE_SCENE = 99;
};

// The names of the scenes in reports, with the same ids.
enum class CSceneNames {
    MAIN_PAGE_SCENE = 0,
    MAIN_STREAM_MAP_SCENE = 1,
    LOGO_SCENE = 2,
    MAIN_STREAM_MISSION_SCENE = 3,
    SCENARIO_SCNE = 4,
    SHOP_SCENE = 5,
    LAUNCHER = 8
};
const EnumName* NamesOf(CSceneNames);

// The ids of the content screens.
struct CUIId {
    static constexpr int MAIN_PAGE_UI = 0, GACHA_UI = 1, MAIN_STREAM_MAP = 2, MAIN_STREAM_MISSON = 3, MAIN_STREAM_SCENARIO = 4, AGENCY = 5,
                         FRIEND = 6, COLLECTIONS = 7, CARD_MANAGERMENT = 9, MOBILE = 10, COSMETIC = 12, LOGO_UI = 13, AUTH_UI = 14,
                         SCENARIO_UI = 15, DAILY_QUEST_UI = 16, SHOP = 17, CHECK_CDN = 19, RESOURCE_DOWNLOAD = 20, LAUNCHER = 21,
                         OPTION = 22, PHOTO_ALBUM = 23, MAIN_QUEST = 24, EVENT_STAGE = 25, EVENT_STAGE_MAIN_STREAM_MAP = 26,
                         EVENT_STAGE_MAIN_MISSON = 27, GACHA_BOARD = 28, AGENCY_ROOMS = 29, SHOP_MAGIC = 30, ARCHIVE = 31;
};

// The content that the player is in.
enum class CONTENTS_TYPE {
    NONE = -1,
    MAIN_LOBBY = 0,
    MAIN_STREAM = 1,
    AGENCY = 2,
    COSMETIC = 3,
    MEMBER_SCENARIO = 4,
    FRIEND = 5,
    COLLECTIONS = 6,
    ACHIEVEMENTS = 7,
    GACHA = 8,
    CARD_MANAGERMENT = 9,
    MOBILE = 10,
    MUSIC_PLAYER = 11,
    SHOP = 12,
    QUEST = 13,
    PROFILE = 14,
    OPTION = 15,
    MAINSTREAM_MAP = 16,
    MAINSTREAM_MISSION_ENTER = 17,
    MAINSTREAM_MISSION_INFO = 18,
    MAINSTREAM_MISSION = 19,
    EVENT_SHOP = 20,
    SCENARIO = 21,
    PHOTO_ALBUM = 22,
    LAUNCHER = 23,
    EVENT_STAGE = 24,
    EVENT_STAGE_MAIN_STREAM_MAP = 25,
    EVENT_STAGE_MAIN_MISSION_ENTER = 26,
    EVENT_STAGE_MAIN_MISSION_INFO = 27,
    EVENT_STAGE_MAIN_MISSION = 28,
    EVENT_GACHA = 29,
    AGENCY_ROOMS = 30,
    ARCHIVE = 31,
    SHOP_CURRENCY = 101,
    ATTENDANCE = 102,
    MAIN_QUEST = 103,
    ANOTHER_TWO = 104,
    SHOP_MAGIC = 105,
};
const EnumName* NamesOf(CONTENTS_TYPE);

} // namespace game
