// The names of all data tables.
#pragma once

namespace game {

// Holds the texts by which data tables are loaded and looked up. CDataManager uses such a text
// both as the key in its map of tables and as the argument to the source of table files, so
// changing one affects both. The map compares names exactly, so the mixed letter case and
// underscores are part of each name and must be kept. A table that exists once per language has
// only its stem here; CDataManager::OfLanguage completes it before the table is stored or sought.
struct EDataDefine {
    // Read before the game begins, in this order.
    static constexpr const char* DATA_TABLE_CONFIGURE = "Configure";
    static constexpr const char* DATA_LOADING = "LoadingData";
    static constexpr const char* DATA_TABLE_EXP = "ExpData";
    // The constant's name and its text differ here. Only the text reaches the map of tables and
    // the file source.
    static constexpr const char* DATA_TABLE_INTIMACY_EXP = "Intimacy";
    static constexpr const char* DATA_TABLE_ITEM = "ItemData";
    static constexpr const char* DATA_TABLE_ITEM_SET = "ItemSetData";
    static constexpr const char* DATA_TABLE_ITEM_COSMETIC = "CosmeticData";
    static constexpr const char* DATA_TABLE_MEMBER_CARD = "MemberCard";
    static constexpr const char* DATA_TABLE_SOUND = "SoundData";
    static constexpr const char* DATA_TABLE_COLLECTIONS = "CollectionBook";
    static constexpr const char* DATA_TABLE_CUSTOM_LVUP = "Custom_LVUP";
    static constexpr const char* DATA_TABLE_CUSTOM_MAKING = "Custom_Making";
    static constexpr const char* DATA_TABLE_CUSTOM_BREAK = "Custom_Break";
    static constexpr const char* DATA_TABLE_CUSTOM_EVOLUTION = "Custom_Evolution";
    static constexpr const char* DATA_ACHIEVE_MISSION = "Achieve_Mission";
    // Lookups match the whole name, so this table and MemberCard are separate entries, although
    // one name begins with the other.
    static constexpr const char* DATA_TABLE_MC_LV = "MemberCard_LV";
    static constexpr const char* DATA_TABLE_CHAPTER_DATA = "Mainstream_Chapter";
    // The chapter, mission and concept names come in pairs, one with Mainstream_ and one with
    // Scenario_. The two names of a pair are two keys, and loading one table does not provide the
    // other.
    static constexpr const char* DATA_TABLE_CHAPTER_MEMBERSCENARIO_DATA = "Scenario_Chapter";
    static constexpr const char* DATA_TABLE_MISSION_DATA = "Mainstream_Mission";
    static constexpr const char* DATA_TABLE_MISSION_MEMBERSCENARIO_DATA = "Scenario_Mission";
    static constexpr const char* DATA_TABLE_CONCEPT_DATA = "Mainstream_Concept";
    static constexpr const char* DATA_TABLE_CONCEPT_MEMBERSCENARIO_DATA = "Scenario_Concept";
    // The lower case counts: a lookup of "DropTable" would not find an entry stored as
    // "droptable".
    static constexpr const char* DATA_TABLE_DROPTABLE = "droptable";
    static constexpr const char* DATA_TABLE_DROPLIST = "droplist";
    static constexpr const char* DATA_ANOTHER_TWO_CHAPTER = "anotherstory_chapter";
    static constexpr const char* DATA_ANOTHER_TWO_MISSION = "anotherstory_mission";
    static constexpr const char* DATA_MISSION_COMPLETE_TEXT = "mission_complete_text";
    // With the language code en, the stored name is MTF_String_String_en, and that is what
    // IsLoadedStringTable asks for. The bare stem is not the key of that entry.
    static constexpr const char* DATA_STRING = "MTF_String_String"; // "_" and the language follow, here and below
    // The language comes after the whole stem: with en this becomes MTF_String_String_Mobile_en,
    // an entry apart from MTF_String_String_en.
    static constexpr const char* DATA_STRING_MOBILE = "MTF_String_String_Mobile";
    static constexpr const char* DATA_RESOURCE = "ResourceData";
    static constexpr const char* DATA_TUTORIAL = "Tutorial";
    static constexpr const char* DATA_MOBILE = "Mobile";
    static constexpr const char* DATA_TABLE_QUEST_DATA = "QuestData";
    static constexpr const char* DATA_TABLE_NAVIGATION_DATA = "Navigation";
    static constexpr const char* DATA_BACKGROUND_DOWNLOAD = "BackgroundDownloadTable";
    static constexpr const char* DATA_PHOTOALBUM = "photoalbum";
    static constexpr const char* DATA_PHOTOALBUM_SET = "photoalbum_set";
    static constexpr const char* DATA_AGENCY_MEMBERCONDITION = "Agency_Member_Condition";
    static constexpr const char* DATA_AGENCY_SCHEDULE = "Agency_Schedule";
    static constexpr const char* DATA_MEMBER_HISTORY = "Scenario_HistoryList";
    static constexpr const char* DATA_MAIN_QUEST = "mainquest";
    static constexpr const char* DATA_TABLE_PRICE_TIER = "Shop_PriceTier";
    static constexpr const char* DATA_TABLE_BUFF = "buffsystemtable";
    static constexpr const char* DATA_LEVEL_GUIDE = "LevelGuide";
    static constexpr const char* DATA_TABLE_GACHABOARD = "GachaBoard";
    // A source may return no file for a table, so a loader has to test GetTable for null before it
    // replaces its manager's records.
    static constexpr const char* DATA_HASHTAG = "Hashtag";
    static constexpr const char* DATA_TODAYCONDITION = "TodayCondition";
    static constexpr const char* DATA_TODAYCONDITION_SLOT = "TodayCondition_Slot";
    static constexpr const char* DATA_INAPP_AD_REWARD = "InAppReward";
    static constexpr const char* DATA_MAIN_LOBBY = "Mainlobby";
    static constexpr const char* DATA_MAGIC_SHOP_SLOT = "magic_shop_slot";
    static constexpr const char* DATA_MAGIC_GACHA_DATA = "magic_shop_gacha_item";
    static constexpr const char* DATA_ARCHIVE_VIDEO = "archive_video";
    static constexpr const char* DATA_ARCHIVE_CHANNEL = "archive_channel";

    // Built in, so that the launcher can speak before anything is downloaded.
    static constexpr const char* DATA_STRING_LAUNCHER = "MTF_String_String_Launcher";

    // Named, but never read.
    static constexpr const char* DATA_TABLE_GACHA = "gachatable";
    // The text shares no word with the constant's name, so search for both when tracing the use of
    // this table.
    static constexpr const char* DATA_CHALLENGE = "Hidden_Event";
    static constexpr const char* DATA_MAIN_THEME = "ThemeData";
    // The four names from here on begin with the text of DATA_MOBILE but are keys of their own.
    static constexpr const char* DATA_MOBILE_SMS = "Mobile_SMS";
    static constexpr const char* DATA_MOBILE_CALL = "Mobile_Call";
    static constexpr const char* DATA_MOBILE_SNS = "Mobile_SNS";
    static constexpr const char* DATA_MOBILE_EVENT = "Mobile_Event";
    static constexpr const char* DATA_AUDIO_ALBUM = "Audio_Albums";
    static constexpr const char* DATA_AUDIO_DEC = "Audio_Dec";
    static constexpr const char* DATA_AUDIO_ETC = "Audio_Etc";
    static constexpr const char* DATA_AUDIO_MP3 = "Audio_MP3";
    static constexpr const char* DATA_LOBBY_BG_DATA = "Lobby_BG_Data";
    static constexpr const char* DATA_ATTENDANCE = "attendancetable";
};

} // namespace game
