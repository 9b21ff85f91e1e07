/*
 * Maps numbers to paths in one switch and builds the paths of themed templates. Three of the
 * mapped paths are formats, which their own methods fill with an index. The theme methods all go
 * through Themed, which reads the shared UI theme at each call and has GetFullPathThemePrefab join
 * folder, name and theme.
 */
#include "game/data/resources/asset_path_finder.h"
#include "engine/text/format.h"
#include "game/common/types/ids.h"
#include "game/data/resources/asset_paths.h"
#include "game/data/resources/content_scene_path.h"
#include "game/data/resources/theme_ui.h"
#include "game/data/shared_parameter.h"

namespace game {

// Screen ids and the ids of this class share the switch, so a new id must differ from both sets,
// or the code won't compile. The result tells only the path, not whether it is a scene, a template
// or a folder.
std::string CAssetPathFinder::Get_Path(int path_index) {
    switch (path_index) {
        case CUIId::LOGO_UI: return "LogoUI"; // The first five are built in.
        case CUIId::LAUNCHER: return "LauncherUI";
        case CUIId::MAIN_PAGE_UI: return "MainPageUI";
        case CUIId::MAIN_STREAM_MAP: return "MainStream_MapUI";
        case CUIId::SCENARIO_UI: return "ScenarioUI";
        // From here to ARCHIVE the scenes are those of the content package, so a caller must load
        // them from there and not as built in.
        case CUIId::GACHA_UI: return ContentScenePath::GACHA;
        case CUIId::MAIN_STREAM_MISSON: return ContentScenePath::MAINSTREAM_MISSION;
        case CUIId::MAIN_STREAM_SCENARIO: return ContentScenePath::MAINSTREAM_SCENARIO;
        case CUIId::AGENCY: return ContentScenePath::PLAN;
        case CUIId::FRIEND: return ContentScenePath::FRIEND;
        case CUIId::COLLECTIONS: return ContentScenePath::COLLECTIONS;
        case CUIId::CARD_MANAGERMENT: return ContentScenePath::CARD_MANAGEMENT;
        case CUIId::MOBILE: return ContentScenePath::MOBILE;
        case CUIId::COSMETIC: return ContentScenePath::COSMETIC;
        case CUIId::SHOP: return ContentScenePath::SHOP;
        case CUIId::EVENT_STAGE: return ContentScenePath::EVENT_STAGE;
        case CUIId::PHOTO_ALBUM: return ContentScenePath::PHOTO_ALBUM;
        case CUIId::GACHA_BOARD: return ContentScenePath::GACHA_BOARD;
        case CUIId::AGENCY_ROOMS: return ContentScenePath::AGENCY_ROOMS;
        case CUIId::SHOP_MAGIC: return ContentScenePath::SHOP_MAGIC;
        case CUIId::ARCHIVE: return ContentScenePath::ARCHIVE;
        // These three come back with "{0}" still in them. Use the methods below, which fill in the
        // number.
        case MEMBER_CHARACTER_IMG_REGEX_ID: return "UI/Images/Member/character_{0}";
        case QueltG_MAIN_HUD_TITLE: return "UI/Images/Hud/title_{0}";
        case SCENARIO_ICON: return "UI/Images/Scenario/icon_{0}";
        // Ends with a slash, so that the name of a table can be appended directly.
        case GAME_DATA_TABLE: return "Data_Table/";
        case PREFAB_HUD_ID: return CPrefabPath::HUD;
        case SCENARIO_UI_BACKBUTTON: return CPrefabPath::SCENARIO_BACK_BUTTON;
        // The same texts stand in FxPath as MEMBER_SCENARIO_BG_FADE_01 to 03. If a layout moves,
        // both places must change.
        case MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_01: return "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade01";
        case MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_02: return "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade02";
        case MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_03: return "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade03";
        // These five are in FxPath too, under names that begin with TUTORIAL_ or, for the fade, as
        // MEMBER_SCENARIO_BG_FADE_05.
        case STAGE_MAP_TUTO_SLOT_EFF: return "Fx_Kesh/Fx_Landing/Fx_StagePlanetRatingTutorial01";
        case STAGE_MAP_TUTO_TEXT_EFF: return "Fx_Kesh/Fx_Landing/Fx_messageTutorial01";
        case STAGE_MAP_TUTO_CHANGE_EFF: return "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade05";
        case STAGE_MAP_TUTO_CARD_GET_ONE: return "Fx_Kesh/Fx_Landing/Fx_CardGacha_Tut01";
        case STAGE_MAP_TUTO_CARD_GET_TWO: return "Fx_Kesh/Fx_Landing/Fx_CardGacha_Tut02";
        default: return "";
    }
}

// Index 3 gives "UI/Images/Member/character_3". The index is not checked, so one without a picture
// shows up only when the path is loaded.
std::string CAssetPathFinder::Get_Member_Character_Sprite_Path(int index) { return Format(Get_Path(MEMBER_CHARACTER_IMG_REGEX_ID), index); }

// Index 2 gives "UI/Images/Hud/title_2".
std::string CAssetPathFinder::Get_QueltG_Main_Hud_Title(int index) { return Format(Get_Path(QueltG_MAIN_HUD_TITLE), index); }

std::string CAssetPathFinder::Get_Scenario_Icon(int index) { return Format(Get_Path(SCENARIO_ICON), index); }

// Folder "UI/Mobile_Theme/Prefabs/", name "A" and theme "b" give "UI/Mobile_Theme/Prefabs/A_b";
// without a theme the underscore is left out as well. No slash is put in, so the folder must end
// with one.
std::string CAssetPathFinder::GetFullPathThemePrefab(std::string_view path, std::string_view ui, std::string_view theme) {
    return theme.empty() ? Format("{0}{1}", path, ui) : Format("{0}{1}_{2}", path, ui, theme);
}

// Folder and suffix depend on the same theme text, so a themed folder always goes with a suffixed
// name and the plain folder with a bare one.
static std::string Themed(const char* plain, const char* themed, const char* name, bool istutorial) {
    // Read anew at each call: a change of theme shows in the next path, while a path already
    // handed out stays as it was.
    std::string theme = istutorial ? "" : CSharedParameter::Instance().UITheme;
    return CAssetPathFinder::GetFullPathThemePrefab(theme.empty() ? plain : themed, name, theme);
}

using P = CPrefabPath;

// In the tutorial this is "UI/Main/Prefabs/" and the bare name, even if a theme is set.
std::string CAssetPathFinder::Get_MainLobby_Prefab_Path(bool istutorial) {
    return Themed(P::MAIN_LOBBY, P::MAIN_LOBBY_THEME, ThemeUI::MAIN_LOBBY_UI, istutorial);
}

std::string CAssetPathFinder::Get_MobileMain_Prefab_Path(bool istutorial) {
    return Themed(P::MOBILE, P::MOBILE_THEME, ThemeUI::MOBILE_MAIN, istutorial);
}

// The main, SMS and HUD templates share their two folders and differ in the name alone, so a theme
// for the mobile needs all three.
std::string CAssetPathFinder::Get_MobileSMS_Prefab_Path(bool istutorial) {
    return Themed(P::MOBILE, P::MOBILE_THEME, ThemeUI::MOBILE_SMS, istutorial);
}

std::string CAssetPathFinder::Get_MobileHUD_Prefab_Path(bool istutorial) {
    return Themed(P::MOBILE, P::MOBILE_THEME, ThemeUI::MOBILE_HUD, istutorial);
}

// A theme must have its own template in the themed folder, as there is no way back to the plain
// one here.
std::string CAssetPathFinder::GetPhotoalbum_Prefab_Path(bool istutorial) {
    return Themed(P::PHOTOALBUM, P::PHOTOALBUM_THEME, ThemeUI::PHOTOALBUM_COLLECTIONUI, istutorial);
}

} // namespace game
