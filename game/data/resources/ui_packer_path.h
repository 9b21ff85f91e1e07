// Where the sprite sheets of the screens are.
#pragma once

namespace game {

// Holds sheet paths without an extension, as CResourceData::CreateWithUIPacker takes them: it
// splits at the last slash and adds png itself. For a sheet in a content package, the first two
// folders decide the package, so UI/Common/Images/New/CommonPacker leads to ui/common. The last
// part is passed on as written, capitals included, so it has to match the sheet's own name.
struct CUIPackerPath {
    static constexpr const char* CARD_FRAME = "UI/CardManagement/Images/New/CardFrame0820";
    static constexpr const char* CHARACTER_CARD = "UI/CardManagement/Images/New/charactercardpacker";
    static constexpr const char* CARD_MANAGEMENT_BG = "UI/CardManagement/Images/New/charactercardbgpacker";
    static constexpr const char* CARD_MANAGEMENT = "UI/CardManagement/Images/New/CardManagementPacker";
    static constexpr const char* COMMON = "UI/Common/Images/New/CommonPacker";
    static constexpr const char* GACHA_BOARD = "UI/EventGacha/eventgacha";
    // Only the last digit tells this sheet from the one with the chapter icons, chapter_img02.
    static constexpr const char* MAIN_STREAM_NEW_CHAPTER_MAP_TOP_IMAGE = "UI/MainStream/Images/New/chapter_img01";
    static constexpr const char* MAIN_STREAM_NEW_CHAPTER_ICON = "UI/MainStream/Images/New/chapter_img02";
    // This lies in the member_scenario folder despite its prefix, but still leads to the package
    // ui/mainstream.
    static constexpr const char* MAIN_STREAM_ANOTHER_TWO_CHAPTER_ICON = "UI/MainStream/Images/New/member_scenario/anotherstory2_circle_01";
    // The seven map images run from 01 to 07. Each number and name returns with _circle among the
    // chapter icons below, as in 01bexo and 01bexo_circle, so a renamed pair has to change in both
    // groups.
    static constexpr const char* MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_BEXO = "UI/MainStream/Images/New/member_scenario/01bexo";
    static constexpr const char* MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_PELUN = "UI/MainStream/Images/New/member_scenario/02pelun";
    static constexpr const char* MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_DRAVO = "UI/MainStream/Images/New/member_scenario/03dravo";
    static constexpr const char* MEMBER_SCENARIO_NEW_MAP_TOP_IMAGEN_TOVIK = "UI/MainStream/Images/New/member_scenario/04tovik";
    static constexpr const char* MEMBER_SCENARIO_NEW_MAP_TOP_IMAGEN_ELVO = "UI/MainStream/Images/New/member_scenario/05elvo";
    static constexpr const char* MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_FENRO = "UI/MainStream/Images/New/member_scenario/06fenro";
    static constexpr const char* MEMBER_SCENARIO_NEW_MAP_TOP_IMAGE_ZUVI = "UI/MainStream/Images/New/member_scenario/07zuvi";
    static constexpr const char* MEMBER_SCENARIO_NEW_CHAPTER_ICON_BEXO = "UI/MainStream/Images/New/member_scenario/01bexo_circle";
    static constexpr const char* MEMBER_SCENARIO_NEW_CHAPTER_ICON_PELUN = "UI/MainStream/Images/New/member_scenario/02pelun_circle";
    static constexpr const char* MEMBER_SCENARIO_NEW_CHAPTER_ICON_DRAVO = "UI/MainStream/Images/New/member_scenario/03dravo_circle";
    static constexpr const char* MEMBER_SCENARIO_NEW_CHAPTER_ICON_TOVIK = "UI/MainStream/Images/New/member_scenario/04tovik_circle";
    static constexpr const char* MEMBER_SCENARIO_NEW_CHAPTER_ICON_ELVO = "UI/MainStream/Images/New/member_scenario/05elvo_circle";
    static constexpr const char* MEMBER_SCENARIO_NEW_CHAPTER_ICON_FENRO = "UI/MainStream/Images/New/member_scenario/06fenro_circle";
    static constexpr const char* MEMBER_SCENARIO_NEW_CHAPTER_ICON_ZUVI = "UI/MainStream/Images/New/member_scenario/07zuvi_circle";
    static constexpr const char* MOBILE = "UI/Mobile/Images/New/MobilePacker";
    // The second folder is Popup, so this leads to ui/popup and not to ui/mobile, where MOBILE
    // leads.
    static constexpr const char* MOBILE_INTIMACY = "UI/Popup/Image/MobileResult/MobileIntimacy";
    // The file name begins with a small m, unlike the one above.
    static constexpr const char* MOBILE_INTIMACY_BIG = "UI/Popup/Image/MobileResult/mobileIntimacy_friendly_big";
    // The placeholder is in the file name alone, so the package is ui/launcherui for each panel.
    // The path has to be filled before it is used: 3 gives launcher_start_img3.
    static constexpr const char* LAUNCHER_MEMEBER_PANELS =
        "UI/LauncherUI/Images/launcher_start_bg/launcher_start_img{0}"; // Filled with the panel's number.
    static constexpr const char* STAGE_MAP_UI = "UI/MainStream/Images/New/quelt_map";
    static constexpr const char* EVENT_STAGE_MAIN = "UI/EventStage/Image/eventstage_main";
    static constexpr const char* EVENT_STAGE_POPUP_CARD_INFO = "UI/Popup/EventStageCardInfo/12_popup_eventcardinfo";
    static constexpr const char* COSTUME_STICKER_TAB = "UI/Cosmetic/Images/cosmetic_tapicon";
    static constexpr const char* BINGO_MEMBER = "UI/Challenge/Image/challenge_packer02";
    // This leads to ui/another2, while MAIN_STREAM_ANOTHER_TWO_CHAPTER_ICON leads to
    // ui/mainstream, so a screen that shows both from packages needs two of them.
    static constexpr const char* ANOTHER_TWO_CONCEPT_UI = "UI/Another2/Images/anotherstory2_bg2_packer";
};

} // namespace game
