// Numbers and keys that are fixed with the program.
#pragma once
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include <string>

namespace game {

struct CSysDefines {
    // The reference screen.
    static constexpr float ResolutionX = 1080, ResolutionY = 1920;
    static constexpr float ResolutionRatio = ResolutionX / ResolutionY, ResolutionRatioPad = 0.75f;
    static constexpr float ResolutionRatioX = 9, ResolutionRatioY = 16;

    static constexpr int MAX_GRADE_STAR = 5, MAX_COSMETIC_SET_SLOT = 4;
    static constexpr int MAX_STRENGTHEN_REWARD_LEVEL = 3, MAX_STRENGTHEN_REWARD = 3;
    // The number of links in a row of the table "Navigation".
    static constexpr int MAX_NAVIGATION_SLOT_LIST = 4;
    static constexpr int MAX_CARD_STRENGTHEN_USE_ITEM = 3, MAX_CARD_EVOLUTION_USE_ITEM = 4, MAX_CARD_BREAK_GET_ITEM = 4;
    static constexpr int MAX_CARD_HAVE_COUNT = 9999, MIN_GRADE_MAX_LEVEL = 30, MIN_GEADE_EVOLUTION = 3;
    static constexpr int MAX_PHOTOALBUM_SET_CONFIGURATIONS = 7, MAX_PHOTOALBUM_NEED_COUNT = 7, BINGO_LINE_REWARD_MAX = 6;

    // Items.
    static constexpr long PURPLE_HEART_ITEM_INDEX = 101602001;
    static constexpr long CARD_LEVELUP_ITEM[] = {101600001, 101600002, 101600003};
    static constexpr long CARD_EVOLUTION_STONE[] = {101602101, 101602102, 101602103, 101602104, 101602105, 101602106, 101602107};

    // String keys, by MEMBER_TYPE and by the number of an ability.
    static constexpr const char* MEMBER_NAME_ID[] = {"Common_Quelt",        "Common_Item_Name_8",  "Common_Item_Name_9",
                                                     "Common_Item_Name_10", "Common_Item_Name_11", "Common_Item_Name_12",
                                                     "Common_Item_Name_13", "Common_Item_Name_14", "Common_Quelt_CEO"};
    static constexpr const char* MEMBER_NAME_ID_ORIGIN[] = {"Mobile_SNS_NAME_015", "Mobile_SNS_NAME_001", "Mobile_SNS_NAME_002",
                                                            "Mobile_SNS_NAME_003", "Mobile_SNS_NAME_004", "Mobile_SNS_NAME_005",
                                                            "Mobile_SNS_NAME_006", "Mobile_SNS_NAME_007"};
    static constexpr const char* MEMBER_NAME_ID_ORIGIN_LONG[] = {"Mobile_SNS_NAME_015", "Mobile_SNS_NAME_008", "Mobile_SNS_NAME_009",
                                                                 "Mobile_SNS_NAME_010", "Mobile_SNS_NAME_011", "Mobile_SNS_NAME_012",
                                                                 "Mobile_SNS_NAME_013", "Mobile_SNS_NAME_014"};
    static constexpr const char* ABILITY_NAME_KEY[] = {"Agency_Parameter_Title_Empathy", "Agency_Parameter_Title_Passion",
                                                       "Agency_Parameter_Title_Stamina", "Agency_Parameter_Title_Wisdom"};

    // Resource ids, by MEMBER_ICON_TYPE and MEMBER_TYPE. 0 stands for a member without such an icon.
    static constexpr long MEMBER_ICON[][10] = {
        {110000042, 110000044, 110000046, 110000048, 110000050, 110000052, 110000054, 110000056, 110000058, 110000060},
        {0, 110000034, 110000035, 110000036, 110000037, 110000038, 110000039, 110000040, 0, 0}};
    static constexpr long MEMBER_BG_ICON[][10] = {
        {110000043, 110000045, 110000047, 110000049, 110000051, 110000053, 110000055, 110000057, 110000059, 110000061}, {}};

    // These return what a reward is called, its icon, and its tooltip, or else an empty text and 0. Only intimacy depends on the member.
    static std::string GetRewardTypeStringID(REWARD_TYPE type, MEMBER_TYPE member = MEMBER_TYPE::MEMBER_NONE);
    static long GetRewardTypeIconID(REWARD_TYPE type, MEMBER_TYPE member = MEMBER_TYPE::MEMBER_NONE);
    static std::string GetIntimacyStringID(MEMBER_TYPE member);
    static long GetIntimacyIconID(MEMBER_TYPE member);
    static std::string GetRewardTypeName(REWARD_TYPE type);
    static std::string GetRewardTypeScript(REWARD_TYPE type);
};

} // namespace game
