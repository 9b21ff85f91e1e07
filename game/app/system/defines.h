// The tuning values of the game, from the table "Configure".
#pragma once
#include "game/common/singleton.h"
#include "game/common/types/member_type.h"
#include "game/data/tables/configure_data.h"
#include <map>

namespace game {

// The table "Configure" names its rows exactly so.
enum class CONFIGURE_TYPE {
    MEMBER_COUNT = 0,
    INVEN_MAX_COUNT = 1,
    CLOSET_MAX_COUNT = 2,
    MAILBOX_MAX_COUNT = 3,
    // The spelling is part of the match with the table. Correcting it here and in the NAMES list
    // alone would leave the table's row unmatched.
    AP_CHARGING_MIMUTE = 4,
    INITIAL_GMONEY = 5,
    INITIAL_QUELTCASH = 6,
    // Four entries for each member, in the order head, top, bottom, back. The number is 7 + 4 *
    // member + part, counting both from 0: DRAVO is member 2 and the bottom is part 2, which gives
    // 17. The members' order differs from that of Member_Show_List.
    BEXO_CLOTH_HEAD = 7,
    BEXO_CLOTH_TOP = 8,
    BEXO_CLOTH_BOTTOM = 9,
    BEXO_CLOTH_BACK = 10,
    PELUN_CLOTH_HEAD = 11,
    PELUN_CLOTH_TOP = 12,
    PELUN_CLOTH_BOTTOM = 13,
    PELUN_CLOTH_BACK = 14,
    DRAVO_CLOTH_HEAD = 15,
    DRAVO_CLOTH_TOP = 16,
    DRAVO_CLOTH_BOTTOM = 17,
    DRAVO_CLOTH_BACK = 18,
    TOVIK_CLOTH_HEAD = 19,
    TOVIK_CLOTH_TOP = 20,
    TOVIK_CLOTH_BOTTOM = 21,
    TOVIK_CLOTH_BACK = 22,
    ELVO_CLOTH_HEAD = 23,
    ELVO_CLOTH_TOP = 24,
    ELVO_CLOTH_BOTTOM = 25,
    ELVO_CLOTH_BACK = 26,
    FENRO_CLOTH_HEAD = 27,
    FENRO_CLOTH_TOP = 28,
    FENRO_CLOTH_BOTTOM = 29,
    FENRO_CLOTH_BACK = 30,
    GAVRO_CLOTH_HEAD = 31,
    GAVRO_CLOTH_TOP = 32,
    GAVRO_CLOTH_BOTTOM = 33,
    GAVRO_CLOTH_BACK = 34,
    // One entry for each member, in the same order as the clothes above: TOVIK is member 3, so 35
    // + 3 = 38.
    BEXO_CLOTH_ONEPIECE = 35,
    PELUN_CLOTH_ONEPIECE = 36,
    DRAVO_CLOTH_ONEPIECE = 37,
    TOVIK_CLOTH_ONEPIECE = 38,
    ELVO_CLOTH_ONEPIECE = 39,
    FENRO_CLOTH_ONEPIECE = 40,
    GAVRO_CLOTH_ONEPIECE = 41,
    STYLING_STICKER_MAX = 42,
    CLIENT_OPTION_LANGUAGE = 43,
    CLIENT_OPTION_LANGUAGE_FILE = 44,
    Login_BGM = 45,
    MAIN_PAGE_BGM = 46,
    // Again one for each member in that order, from 47 for BEXO to 53 for GAVRO.
    BEXO_MEMBER_PAGE_BGM = 47,
    PELUN_MEMBER_PAGE_BGM = 48,
    DRAVO_MEMBER_PAGE_BGM = 49,
    TOVIK_MEMBER_PAGE_BGM = 50,
    ELVO_MEMBER_PAGE_BGM = 51,
    FENRO_MEMBER_PAGE_BGM = 52,
    GAVRO_MEMBER_PAGE_BGM = 53,
    PROLOGUE_MOVIE = 54,
    // The same order once more, from 55 to 61. A new entry put into one of these runs would shift
    // the members after it.
    BEXO_TUTORIAL_CLOTH = 55,
    PELUN_TUTORIAL_CLOTH = 56,
    DRAVO_TUTORIAL_CLOTH = 57,
    TOVIK_TUTORIAL_CLOTH = 58,
    ELVO_TUTORIAL_CLOTH = 59,
    FENRO_TUTORIAL_CLOTH = 60,
    GAVRO_TUTORIAL_CLOTH = 61,
    Tutorial_Gacha_Page = 62,
    FRIEND_MAX_FRIEND = 63,
    FRIEND_NOT_CONNECT = 64,
    FRIEND_MAX_CARD = 65,
    DEFAULT_PROFILE_IMAGE = 66,
    FEATHER_RECEIVE_LIMIT = 67,
    Card_MAX_Parameter = 68,
    Plan_MAX_Parameter = 69,
    AP_CHARGE_PRICE = 70,
    AP_CHARGE_COUNT = 71,
    AP_CHARGE_MAX = 72,
    Plan_MAX_LV = 73,
    MOBILE_RESET_VALUE = 74,
    AGENCY_TIME_CASH = 75,
    MOBILE_SMS_GLOBAL_DELAYTIME = 76,
    MOBILE_TUTORIAL_EVENT = 77,
    MOBILE_SMS_DIALTIME = 78,
    MOBILE_CALL_DIALTIME = 79,
    MOBILE_SNS_DIALTIME = 80,
    MOBILE_SNS_TAG = 81,
    volume_tune_BGM = 82,
    volume_tune_SE = 83,
    volume_tune_Voice = 84,
    Banner_Rolling_Time = 85,
    EVENT_STAGE_COIN = 86,
    EVENT_STAGE_OPEN_CONDITION = 87,
    TODAYCONDITION_REAWAKE_NEED_GOLD = 88,
    CHALLENGE_CASH_CLEAR = 89,
    ANOTEHERSTORY_S2_SCORE_ANI_TIME = 90,
    MEMBERCARD_2ND_MOBILE_REWARD_LV = 91,
    MEMBERCARD_3RD_MOBILE_REWARD_LV = 92,
    ANOTHERSTORY_S2_OPEN_POINT = 93,
    MAGICSHOP_REFRESH_TIME = 94,
    MAGICSHOP_REFRESH_PRICE_TYPE = 95,
    MAGICSHOP_REFRESH_PRICE_VALUE = 96,
    MAGICSHOP_PRICE_ID = 97,
    MAGICSHOP_REFRESH_PRICE_ID = 98,
    ARCHIVE_RANDOMMIX_LIST_MAX = 99,
    ARCHIVE_MYTOP10_LIST_MAX = 100,
    PREMIUMMEMBERSHIP_GACHA_INDEX = 102,
    // Shares its number with MAX_LV, so both names stand for one entry in ConfigureList, and
    // asking for either gives the same row.
    CONFIGURE_DEV_FIRST = 5000,
    MAX_LV = 5000,
    MAX_TUTORIAL_STEP = 5001,
    // Shares 5001 with MAX_TUTORIAL_STEP in the same way. It is not the highest number, since
    // MISSION_SKIP_TIME follows it, so it can't serve as a bound for a loop over the types.
    CONFIGURE_MAX = 5001,
    MISSION_SKIP_TIME = 5002,
};
// TypeOf walks this list to turn a name from the table into its type.
const EnumName* NamesOf(CONFIGURE_TYPE);

// Holds one set of values for the whole game. The static getters read it through the single
// instance, and find no rows until LoadConfigure has published a list.
class CDefines : public Singleton<CDefines, Forgets::Nothing> {
  public:
    // The order in which lists show the members.
    static constexpr MEMBER_TYPE Member_Show_List[] = {MEMBER_TYPE::MEMBER_TOVIK, MEMBER_TYPE::MEMBER_BEXO, MEMBER_TYPE::MEMBER_PELUN,
                                                       MEMBER_TYPE::MEMBER_DRAVO, MEMBER_TYPE::MEMBER_ELVO, MEMBER_TYPE::MEMBER_FENRO,
                                                       MEMBER_TYPE::MEMBER_GAVRO};
    // This preference is set once the map has offered to link an account.
    static constexpr const char* KEY_CHANNEL_CONNECT = "ChannelConnect";

    // Reads the table. It runs on a worker.
    static void LoadConfigure();
    // For a type without a row, these return null, 0 and an empty text.
    static const ConfigureData* GetConfigure(CONFIGURE_TYPE type);
    static long GetConfigureValue(CONFIGURE_TYPE type);
    static std::string GetConfigureString(CONFIGURE_TYPE type);

  private:
    // Holds only the types that had a row. It is replaced as a whole and not changed entry by
    // entry.
    std::map<CONFIGURE_TYPE, ConfigureData> ConfigureList;
};

} // namespace game
