// The numbers of the protocol, as far as the server uses them. It keeps its own copy, so that a change on one side alone fails a test.
#pragma once
#include <stdexcept>
#include <string>

namespace server {

enum class PacketId {
    // Login server
    LOGIN = 10,
    SIGNIN = 20,
    CHECK = 30,
    CHINA_RNAUTH_CHECK = 32,
    DAILYPWD = 98,

    // Account and session
    TOP = 100,
    RESOURCE_DATA_VERSION = 101,
    ON_LOGIN = 109,
    PROFILE = 120,
    MAIL_LIST = 130,
    MAIL_READ = 131,
    MAIL_READ_ALL = 132,
    MAIL_CLOSE = 133,
    GET_ATTENDANCE = 150,
    GET_TODAYCONDITION = 151,
    CHECK_TODAYCONDITION = 152,
    USERNAME_CHANGE = 160,
    TUTORIAL_STEP_SAVE = 170,
    TUTORIAL_RANDOM_SAVE = 171,
    GAME_SIGN = 180,

    // Missions and event stages
    CHAPTER_PLAYDATA = 200,
    MISSION_INFO = 201,
    CHAPTER_REWARD = 202,
    MISSION_START = 210,
    MISSION_REWARD = 211,
    MISSION_AUTO = 212,
    MISSION_COUNT_BUY = 213,
    EVENT_STAGE = 221,
    EVENT_STAGE_LIST = 222,
    EVENT_STAGE_INFO = 223,
    EVENT_STAGE_START = 224,
    EVNET_STAGE_REWARD = 225,
    EVENT_STAGE_AUTO = 226,
    EVENT_STAGE_RESET = 227,
    EVENT_STAGE_ACHIEVE_REWARD = 228,

    // Member cards
    CHARCARD_LIST = 300,
    CARD_BREAKUP = 310,
    CARD_BREAKUP_MUILTI = 311,
    CARD_LVUP_REWARD = 322,
    CARD_LVUP = 323,
    CARD_MAKING_CHK = 330,
    CARD_MAKING = 331,
    CARD_EVOLUTION_CHK = 341,
    CARD_EVOLUTION = 342,
    CARD_REPRESENT_CHANGE = 343,

    // Achievements, quests, challenge, album, main quest, bingo, advert reward
    ACHIEVE_TOP = 400,
    ACHIEVE_LIST = 401,
    ACHIEVE_REWARD = 402,
    QUEST_LIST = 410,
    QUEST_REWARD = 411,
    CHALLENGE_LIST = 420,
    ALBUM_TOP = 430,
    ALBUM_SNAPSHOT = 431,
    ALBUM_REWARD = 432,
    ALBUM_SET_REWARD = 433,
    ALBUM_LOCK = 434,
    MAINQUEST_INFO = 440,
    MAINQUEST_REWARD = 441,
    BINGO_CHOISE = 450,
    BINGO_MEMBER_SELECT = 451,
    BINGO_SELECT_MISSION = 452,
    BINGO_DAILY_MISSION_REWARD = 453,
    BINGO_BINGO_LINE_REWARD = 454,
    BINGO_COMPLETE_TO_GEM = 455,
    AD_REWARD = 460,

    // Phone
    MOBILE_SMS_TOP = 500,
    MOBILE_NOTIFICATION_CONFIRM = 508,
    MOBILE_RESET = 509,
    MOBILE_SMS_PAST_LIST = 510,
    MOBILE_SMS_LAST = 511,
    MOBILE_SMS_READ = 512,
    MOBILE_SNS_LIST = 520,
    MOBILE_SNS_WIRTE = 521,
    MOBILE_SNS_COMMENT = 522,
    MOBILE_CALL_LIST = 530,
    MOBILE_CALL_ENTER = 531,
    MOBILE_CALL_ACTION = 532,

    // Archive
    ARCHIVE_TOP = 600,
    ARCHIVE_CHANNEL = 611,
    ARCHIVE_CHANNEL_DETAIL = 612,
    ARCHIVE_FAVORITE = 621,
    ARCHIVE_REG_FAVORITE = 622,

    // Gacha and gacha board
    GACHA_LIST = 700,
    GACHA_BUY = 701,
    GACHA_TUTORIAL = 702,
    GACHA_SELECT_LIST = 703,
    GACHA_BOARD_LIST = 710,
    GACHA_BOARD_INFO = 711,
    GACHA_BOARD_START = 712,
    GACHA_BOARD_PICK = 714,

    // Friends
    FRIEND_LIST = 800,
    FRIEND_REQUEST = 801,
    FRIEND_ACCEPT = 802,
    FRIEND_DEL = 805,
    FRIEND_DENY = 806,
    FRIEND_AP = 807,
    FRIEND_SEARCH = 808,
    FRIEND_SUGGEST = 809,
    FRIEND_INTIMACY = 812,
    FRIEND_DEEP_LINK = 814,

    // Shop and magic shop
    SHOP_LIST = 900,
    SHOP_BUY = 910,
    SHOP_MAGIC_LIST = 930,
    SHOP_MAGIC_OPEN = 931,
    SHOP_MAGIC_BUY = 932,
    SHOP_MAGIC_TIME_RESET = 933,

    // Costumes and collections
    COSTUME_GET_COS = 1000,
    COSTUME_SET_COS = 1001,
    COSTUME_LIST = 1002,
    COSTUME_READ = 1003,
    COLLECTION_LIST = 1004,
    COLLECTION_REWARD = 1005,
    COSTUME_SHARE = 1006,

    // Agency
    AGENCY_TOP = 1400,
    AGENCY_FORCE_CHECK = 1401,
    AGENCY_FORCE = 1402,
    AGENCY_FINISH = 1403,
    AGENCY_SCHEDULE_REFRESH = 1405,
    AGENCY_MEMBER_CONDITION_UP = 1411,

    // Not a packet of the game: tours ask for the goods that they need.
    TOUR_GIVE = 9999,
};

enum ErrorCode {
    SUCCESS = 0,
    SERVER_ERROR = 99,
    INVALID_ACTION = 100,
    INVALID_ARGUMENT = 101,
    BAD_STRING_FORM = 102,
    INVALID_UID = 103,
    PROHIBITED_WORD = 105,
    BAD_PROFILE = 106,
    NO_SESSION_ERROR = 110,
    NOT_EXIST_ACCOUNT = 111,
    ALREADY_USED_NICK = 112,
    ALREADY_JOINED = 113,
    GAMEDATA_INVALID_IDX = 120,
    GAMEDATA_FAULT = 121,
    DB_ERROR = 130,
    INVALID_ACCESS = 140,
    LEAKAGE_GAMEMONEY = 200,
    LEAKAGE_AP = 201,
    LEAKAGE_LV = 202,
    LEAKAGE_INTIMACY = 203,
    LEAKAGE_AD = 204,
    EXCEED_MAX_COUNT = 300,
    PURCHASE_LIMIT_EXCEED = 400,
    DAILY_MISSION_TIME_OUT = 401,
    SHOP_TIME_OVER = 501,
    SHOP_CANT_BUYABLE = 502,
    MAGIC_SHOP_TIME_RESET = 503,
    GACHA_TIME_OVER = 510,
    GACHA_BOARD_TIME_OVER = 511,
    GACHA_NOT_EXIST = 512,
    EVENT_MISSION_TIME_OVER = 520,
    CONDITION_RESET = 530,
    FRIEND_MAX_COUNT = 600,
    FRIEND_NOT_EXIST = 602,
    FRIEND_NO_BY_SELF = 603,
    FRIEND_ALREADY_FRIEND = 604,
    FRIEND_MAX_COUNT_TARGET = 605,
    ARCHIVE_FAVORITE_MAX = 611,
    CHALLENGE_TIME_OUT = 701,
    UNKNOWN_ERROR = 999,
};

// Thrown by a handler: the answer is this error code, and nothing that the handler changed is kept.
struct Refused : std::runtime_error {
    explicit Refused(ErrorCode code) : runtime_error("refused with error code " + std::to_string(code)), code(code) {}

    ErrorCode code;
};

// What a reward or a price is, as tables and records number it.
enum class GoodsType {
    NONE = 0,
    ACCOUNT_EXP = 1,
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

constexpr int MemberCount = 7;

} // namespace server
