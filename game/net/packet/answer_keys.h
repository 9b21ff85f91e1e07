// What stands where in an answer.
#pragma once

namespace game {

// The texts are the JSON member names that the server sends, so a constant can be renamed freely,
// but its text can change only together with the server. OnFinish in packet.cpp reads the frame.
// Some texts occur twice, because the same name can stand at different places in an answer.
struct AnswerKeys {
    // The frame.
    static constexpr const char* STR_RESP_ID = "a";
    // Anything but SUCCESS makes OnFinish refuse the answer before it applies any of it. A missing
    // or unreadable code counts as UNKNOWN_ERROR.
    static constexpr const char* STR_RESP_ERROR = "e";
    // OnFinish stores this counter plus one in ResponseN, so 7 becomes 8. It is capped first, so
    // that the addition cannot overflow. Without it, the earlier ResponseN stays.
    static constexpr const char* STR_RESP_NEXT = "n";
    // Sets the server time, unless a minute or more has passed on the device since the request was
    // sent.
    static constexpr const char* STR_RESP_TIME = "ts";
    // May be an object or a text holding one as JSON. Anything else, or its absence, refuses the
    // answer.
    static constexpr const char* STR_RESP_COMMON_DATA = "c";
    // Must be present, though it too may be a text holding JSON. OnFinish checks for it only after
    // the common data is applied, so that data counts even if the answer is then refused.
    static constexpr const char* STR_RESP_SYSTEM_DATA = "d";

    // What any answer may tell.
    static constexpr const char* STR_RESP_TOKEN = "tkn";
    static constexpr const char* STR_RESP_ALARM = "alarm";
    static constexpr const char* STR_RESP_BADGE = "badge";
    static constexpr const char* STR_RESP_INFO = "uinfo";
    static constexpr const char* STR_RESP_RW = "rw";
    static constexpr const char* STR_RESP_LOG = "zqlog";
    static constexpr const char* STR_RESP_JOIN_TIME = "cdate";
    static constexpr const char* STR_RESP_THEME = "theme";

    // Its own data: by what was asked for, or within that.
    static constexpr const char* STR_RESP_ACHIEVE = "achiv";
    static constexpr const char* STR_RESP_CORP = "corp";
    static constexpr const char* STR_RESP_ITEM = "items";
    static constexpr const char* STR_RESP_RESULT = "result";
    static constexpr const char* STR_RESP_STATIC = "static";
    // Easily confused with STR_RESP_CHECK, whose text is "chk"; this one has the same text as
    // STR_RESP_AGENCY_FORCE_CHECK.
    static constexpr const char* STR_RESP_CHK = "check";
    static constexpr const char* STR_RESP_MAIN = "main";
    static constexpr const char* STR_RESP_MCARD = "mcard";
    static constexpr const char* STR_RESP_NORMAL_ITEM = "item_list";
    static constexpr const char* STR_RESP_COLLECTIONS = "collections";
    static constexpr const char* STR_RESP_GACHA = "gacha";
    static constexpr const char* STR_RESP_GACHA_BOARD = "gachaboard";
    static constexpr const char* STR_RESP_MOBILE = "mobile";
    static constexpr const char* STR_RESP_FRIEND_LIST = "list";
    static constexpr const char* STR_RESP_FRIEND_REQUEST = "friendship_request";
    static constexpr const char* STR_RESP_DATA = "data";
    static constexpr const char* STR_RESP_COSTUM = "costums";
    static constexpr const char* STR_RESP_SHOP = "shop";
    static constexpr const char* STR_RESP_SHOP_LIST = "shop_list";
    static constexpr const char* STR_RESP_AGENCY_TOP = "agent";
    // Not the same member as STR_RESP_INFO, whose text is "uinfo".
    static constexpr const char* STR_RESP_AGENCY_SCHEDULE_INFO = "info";
    static constexpr const char* STR_RESP_AGENCY_MEMBER = "member";
    static constexpr const char* STR_RESP_AGENCY_FORCE_CHECK = "check";
    static constexpr const char* STR_RESP_ETC = "etc";
    static constexpr const char* STR_RESP_ALBUM = "album";
    static constexpr const char* STR_RESP_QUEST = "dquest";
    static constexpr const char* STR_RESP_QUEST_DAILY = "daily";
    static constexpr const char* STR_RESP_QUEST_BONUS = "bonus";
    static constexpr const char* STR_RESP_MS_MISSION = "mainstream";
    static constexpr const char* STR_RESP_MS_MISSION_RESULT = "ms";
    static constexpr const char* STR_RESP_MAINQUEST = "mquest";
    static constexpr const char* STR_RESP_EVENT_STAGE_MISSION_RESULT = "ems";
    static constexpr const char* STR_RESP_EVENT_STAGE_MISSION_REWARD = "cur";
    static constexpr const char* STR_RESP_CHECK = "chk";
    static constexpr const char* STR_RESP_SIGN = "sign";
    static constexpr const char* STR_RESP_REV = "rev";
    static constexpr const char* STR_RESP_BINGO = "challenge";
    static constexpr const char* STR_RESP_TODAYCONDITION = "condition";
    static constexpr const char* STR_RESP_ADREWARD = "ad";
    static constexpr const char* STR_RESP_MAGIC_SHOP_LIST = "magic_shop_list";
    static constexpr const char* STR_RESP_ARCHIVE = "archive";
};

} // namespace game
