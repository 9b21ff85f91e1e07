#include "game/app/system/sys_defines.h"

namespace game {

struct RewardLook {
    const char* name;
    long icon;
    const char *title = "", *script = ""; // of its tooltip
};

static RewardLook LookOf(REWARD_TYPE type) {
    switch (type) {
        using enum REWARD_TYPE;
        case ACCOUNT_EXP: return {"Common_Exp", 420000041, "ToolTip_Exp_Title", "ToolTip_Exp_Description"};
        case ACHIEVE_EXP: return {"Account_Trophy_Exp", 410000002};
        case AP: return {"Common_Item_Wing", 420000027, "ToolTip_AP_Title", "ToolTip_AP_Description"};
        case GOLD: return {"Common_Gold", 420000050, "ToolTip_Gold_Title", "ToolTip_Gold_Description"};
        case GEM: return {"Common_Crystal", 420000051, "ToolTip_Cash_Title", "ToolTip_Cash_Description"};
        case GACHA_MILEAGE: return {"Common_Item_Lumzet", 420000169};
        case PVP_TICKECT: return {"Common_PVP_Money", 410000013};
        case CLOUD: return {"Common_Item_Cloud", 410000048};
        case MEMBER_CARD: return {"Common_MemberCard", 420000028};
        case ITEM: return {"Common_Item", 460000012};
        case COSTUME: return {"Common_Styling", 420000040};
        default: return {"", 0};
    }
}

static constexpr const char* Intimacies[] = {"",
                                             "Common_Bexo_Intimacy_Exp",
                                             "Common_Pelun_Intimacy_Exp",
                                             "Common_Dravo_Intimacy_Exp",
                                             "Common_Tovik_Intimacy_Exp",
                                             "Common_Elvo_Intimacy_Exp",
                                             "Common_Fenro_Intimacy_Exp",
                                             "Common_Gavro_Intimacy_Exp"};

std::string CSysDefines::GetIntimacyStringID(MEMBER_TYPE member) { return IsMember(member) ? Intimacies[int(member)] : ""; }

long CSysDefines::GetIntimacyIconID(MEMBER_TYPE member) { return IsMember(member) ? 420000041 + int(member) : 0; }

std::string CSysDefines::GetRewardTypeStringID(REWARD_TYPE type, MEMBER_TYPE member) {
    return type == REWARD_TYPE::INTIMACY_EXP ? GetIntimacyStringID(member) : LookOf(type).name;
}

long CSysDefines::GetRewardTypeIconID(REWARD_TYPE type, MEMBER_TYPE member) {
    return type == REWARD_TYPE::INTIMACY_EXP ? GetIntimacyIconID(member) : LookOf(type).icon;
}

std::string CSysDefines::GetRewardTypeName(REWARD_TYPE type) { return LookOf(type).title; }

std::string CSysDefines::GetRewardTypeScript(REWARD_TYPE type) { return LookOf(type).script; }

} // namespace game
