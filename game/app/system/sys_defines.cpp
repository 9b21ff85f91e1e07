/*
 * Turns a reward type into its string key, icon id and tooltip keys, and a member into the same
 * for intimacy. Each public method reads one constant table through ElementOf, so a lookup has no
 * state and cannot run off a table's end. Intimacy is the exception among rewards: its text and
 * icon come from the tables indexed by member, and the reward type only selects that path.
 */
#include "game/app/system/sys_defines.h"

namespace game {

// These are indexed by REWARD_TYPE.
static constexpr const char* REWARD_STRING_ID[] = {"",
                                                   "Common_Exp",
                                                   "Account_Trophy_Exp",
                                                   "",
                                                   "Common_Item_Wing",
                                                   "Common_Gold",
                                                   "Common_Crystal",
                                                   "Common_Item_Lumzet",
                                                   "Common_PVP_Money",
                                                   "",
                                                   "Common_Item_Cloud",
                                                   "Common_MemberCard",
                                                   "Common_Item",
                                                   "Common_Styling"};
// Runs parallel to REWARD_STRING_ID, so a new reward type needs an entry at the same position in
// both. Index 5, for example, gives "Common_Gold" there and 420000050 here.
static constexpr long REWARD_ICON_ID[] = {0,         420000041, 410000002, 0,         420000027, 420000050, 420000051,
                                          420000169, 410000013, 0,         410000048, 420000028, 460000012, 420000040};
// Covers only the first seven types. Index 7 and above fall back to the first element, so those
// rewards have no tooltip title.
static constexpr const char* REWARD_NAME_KEY[] = {
    "", "ToolTip_Exp_Title", "", "", "ToolTip_AP_Title", "ToolTip_Gold_Title", "ToolTip_Cash_Title"};
static constexpr const char* REWARD_SCRIPT_KEY[] = {
    "", "ToolTip_Exp_Description", "", "", "ToolTip_AP_Description", "ToolTip_Gold_Description", "ToolTip_Cash_Description"};

// These are indexed by MEMBER_TYPE.
static constexpr const char* INTIMACY_STRING_ID[] = {"",
                                                     "Common_Bexo_Intimacy_Exp",
                                                     "Common_Pelun_Intimacy_Exp",
                                                     "Common_Dravo_Intimacy_Exp",
                                                     "Common_Tovik_Intimacy_Exp",
                                                     "Common_Elvo_Intimacy_Exp",
                                                     "Common_Fenro_Intimacy_Exp",
                                                     "Common_Gavro_Intimacy_Exp"};
static constexpr long INTIMACY_ICON_ID[] = {0, 420000042, 420000043, 420000044, 420000045, 420000046, 420000047, 420000048};

// An index outside the table gives its first element, which is empty in all of them.
template <class T, size_t N> static T ElementOf(const T (&table)[N], auto index) {
    // The cast to an unsigned type lets one comparison catch both ends: -1 becomes a huge number
    // and fails the test just as an index equal to N does.
    return size_t(index) < N ? table[size_t(index)] : table[0];
}

std::string CSysDefines::GetIntimacyStringID(MEMBER_TYPE member) { return ElementOf(INTIMACY_STRING_ID, member); }

long CSysDefines::GetIntimacyIconID(MEMBER_TYPE member) { return ElementOf(INTIMACY_ICON_ID, member); }

std::string CSysDefines::GetRewardTypeStringID(REWARD_TYPE type, MEMBER_TYPE member) {
    // Intimacy must be picked out before the table is read, because REWARD_STRING_ID has no text
    // that depends on the member. For other types the member is ignored.
    return type == REWARD_TYPE::INTIMACY_EXP ? GetIntimacyStringID(member) : ElementOf(REWARD_STRING_ID, type);
}

long CSysDefines::GetRewardTypeIconID(REWARD_TYPE type, MEMBER_TYPE member) {
    return type == REWARD_TYPE::INTIMACY_EXP ? GetIntimacyIconID(member) : ElementOf(REWARD_ICON_ID, type);
}

std::string CSysDefines::GetRewardTypeName(REWARD_TYPE type) { return ElementOf(REWARD_NAME_KEY, type); }

std::string CSysDefines::GetRewardTypeScript(REWARD_TYPE type) { return ElementOf(REWARD_SCRIPT_KEY, type); }

} // namespace game
