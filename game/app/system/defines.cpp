/*
 * Loads the table "Configure" into a map by type and answers lookups from it. LoadConfigure
 * matches each row's name with the NAMES list through TypeOf, fills a list of its own and
 * publishes it whole. GetConfigure is the one lookup; the value and string getters add a fallback
 * for a missing row.
 */
#include "game/app/system/defines.h"
#include "game/data/tables/data_manager.h"

namespace game {

// TypeOf searches these names, so a row whose type isn't listed here is not loaded.
NAMES(CONFIGURE_TYPE, MEMBER_COUNT, INVEN_MAX_COUNT, CLOSET_MAX_COUNT, MAILBOX_MAX_COUNT, AP_CHARGING_MIMUTE, INITIAL_GMONEY,
      INITIAL_QUELTCASH, BEXO_CLOTH_HEAD, BEXO_CLOTH_TOP, BEXO_CLOTH_BOTTOM, BEXO_CLOTH_BACK, PELUN_CLOTH_HEAD, PELUN_CLOTH_TOP,
      PELUN_CLOTH_BOTTOM, PELUN_CLOTH_BACK, DRAVO_CLOTH_HEAD, DRAVO_CLOTH_TOP, DRAVO_CLOTH_BOTTOM, DRAVO_CLOTH_BACK, TOVIK_CLOTH_HEAD,
      TOVIK_CLOTH_TOP, TOVIK_CLOTH_BOTTOM, TOVIK_CLOTH_BACK, ELVO_CLOTH_HEAD, ELVO_CLOTH_TOP, ELVO_CLOTH_BOTTOM, ELVO_CLOTH_BACK,
      FENRO_CLOTH_HEAD, FENRO_CLOTH_TOP, FENRO_CLOTH_BOTTOM, FENRO_CLOTH_BACK, GAVRO_CLOTH_HEAD, GAVRO_CLOTH_TOP, GAVRO_CLOTH_BOTTOM,
      GAVRO_CLOTH_BACK, BEXO_CLOTH_ONEPIECE, PELUN_CLOTH_ONEPIECE, DRAVO_CLOTH_ONEPIECE, TOVIK_CLOTH_ONEPIECE, ELVO_CLOTH_ONEPIECE,
      FENRO_CLOTH_ONEPIECE, GAVRO_CLOTH_ONEPIECE, STYLING_STICKER_MAX, CLIENT_OPTION_LANGUAGE, CLIENT_OPTION_LANGUAGE_FILE, Login_BGM,
      MAIN_PAGE_BGM, BEXO_MEMBER_PAGE_BGM, PELUN_MEMBER_PAGE_BGM, DRAVO_MEMBER_PAGE_BGM, TOVIK_MEMBER_PAGE_BGM, ELVO_MEMBER_PAGE_BGM,
      FENRO_MEMBER_PAGE_BGM, GAVRO_MEMBER_PAGE_BGM, PROLOGUE_MOVIE, BEXO_TUTORIAL_CLOTH, PELUN_TUTORIAL_CLOTH, DRAVO_TUTORIAL_CLOTH,
      TOVIK_TUTORIAL_CLOTH, ELVO_TUTORIAL_CLOTH, FENRO_TUTORIAL_CLOTH, GAVRO_TUTORIAL_CLOTH, Tutorial_Gacha_Page, FRIEND_MAX_FRIEND,
      FRIEND_NOT_CONNECT, FRIEND_MAX_CARD, DEFAULT_PROFILE_IMAGE, FEATHER_RECEIVE_LIMIT, Card_MAX_Parameter, Plan_MAX_Parameter,
      AP_CHARGE_PRICE, AP_CHARGE_COUNT, AP_CHARGE_MAX, Plan_MAX_LV, MOBILE_RESET_VALUE, AGENCY_TIME_CASH, MOBILE_SMS_GLOBAL_DELAYTIME,
      MOBILE_TUTORIAL_EVENT, MOBILE_SMS_DIALTIME, MOBILE_CALL_DIALTIME, MOBILE_SNS_DIALTIME, MOBILE_SNS_TAG, volume_tune_BGM,
      volume_tune_SE, volume_tune_Voice, Banner_Rolling_Time, EVENT_STAGE_COIN, EVENT_STAGE_OPEN_CONDITION,
      TODAYCONDITION_REAWAKE_NEED_GOLD, CHALLENGE_CASH_CLEAR, ANOTEHERSTORY_S2_SCORE_ANI_TIME, MEMBERCARD_2ND_MOBILE_REWARD_LV,
      MEMBERCARD_3RD_MOBILE_REWARD_LV, ANOTHERSTORY_S2_OPEN_POINT, MAGICSHOP_REFRESH_TIME, MAGICSHOP_REFRESH_PRICE_TYPE,
      MAGICSHOP_REFRESH_PRICE_VALUE, MAGICSHOP_PRICE_ID, MAGICSHOP_REFRESH_PRICE_ID, ARCHIVE_RANDOMMIX_LIST_MAX, ARCHIVE_MYTOP10_LIST_MAX,
      CONFIGURE_DEV_FIRST, MAX_LV, MAX_TUTORIAL_STEP, CONFIGURE_MAX, MISSION_SKIP_TIME);

// Compares exactly, letter case included, and stops at the entry with a null name. An unknown name
// gives an empty result, which makes LoadConfigure pass over the row.
static std::optional<CONFIGURE_TYPE> TypeOf(const std::string& name) {
    for (const EnumName* known = NamesOf(CONFIGURE_TYPE()); known->name; ++known)
        if (name == known->name) return CONFIGURE_TYPE(known->value);
    return {};
}
void CDefines::LoadConfigure() {
    // Filled apart from ConfigureList, so that a half-read table is never seen there.
    std::map<CONFIGURE_TYPE, ConfigureData> list;
    // Without a table the list stays empty and is still published, which replaces the earlier
    // values.
    if (CDataManager::Table table = CDataManager::GetTable(EDataDefine::DATA_TABLE_CONFIGURE))
        for (int row = 0; row < table->RowCount(); ++row) {
            std::optional<CONFIGURE_TYPE> type = TypeOf(table->GetValue<std::string>("str_Type", row));
            // try_emplace keeps the first row of a type and ignores later ones. That also holds
            // for two names with one number: of MAX_LV and CONFIGURE_DEV_FIRST, both 5000, the row
            // that comes first is kept.
            if (type) list.try_emplace(*type, table->GetValue<long>("value_ID", row), table->GetValue<std::string>("str_value", row));
        }
    // The lambda holds its own copy, because the local list ends with this method.
    CDataManager::Publish([list] { Instance().ConfigureList = list; });
}

// The pointer leads into the map and must not be kept across another load, which replaces the
// contents.
const ConfigureData* CDefines::GetConfigure(CONFIGURE_TYPE type) {
    auto& list = Instance().ConfigureList;
    auto found = list.find(type);
    return found == list.end() ? nullptr : &found->second;
}
long CDefines::GetConfigureValue(CONFIGURE_TYPE type) {
    // A missing row and a row that holds 0 look the same here; call GetConfigure where the
    // difference matters.
    const ConfigureData* data = GetConfigure(type);
    return data ? data->ValueLong : 0;
}
// Returns a copy, which stays valid after another load, unlike the pointer from GetConfigure.
std::string CDefines::GetConfigureString(CONFIGURE_TYPE type) {
    const ConfigureData* data = GetConfigure(type);
    return data ? data->ValueStr : "";
}

} // namespace game
