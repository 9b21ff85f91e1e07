// The paths of scenes and templates by their numbers. Those below 1000 are a screen's CUIId.
#pragma once
#include <string>
#include <string_view>

namespace game {

class CAssetPathFinder {
  public:
    // The paths of these three are formats, with a number in them.
    static constexpr int MEMBER_CHARACTER_IMG_REGEX_ID = 1000, QueltG_MAIN_HUD_TITLE = 1001, SCENARIO_ICON = 1002;
    // The id of the folder of the built-in tables.
    static constexpr int GAME_DATA_TABLE = 1006;
    static constexpr int PREFAB_HUD_ID = 2000, STAGE_MAP_TUTO_SLOT_EFF = 2001, STAGE_MAP_TUTO_TEXT_EFF = 2002,
                         STAGE_MAP_TUTO_CHANGE_EFF = 2003, STAGE_MAP_TUTO_CARD_GET_ONE = 2004, STAGE_MAP_TUTO_CARD_GET_TWO = 2005,
                         MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_01 = 2006, MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_02 = 2007,
                         MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_03 = 2008, SCENARIO_UI_BACKBUTTON = 3000;

    // Returns an empty text for an id without a path.
    static std::string Get_Path(int path_index);

    static std::string Get_Game_Data_Table() { return Get_Path(GAME_DATA_TABLE); }

    static std::string Get_Member_Character_Sprite_Path(int index);
    static std::string Get_QueltG_Main_Hud_Title(int index);
    static std::string Get_Scenario_Icon(int index);

    // These return the path in the current UI theme. The tutorial uses no theme.
    static std::string Get_MainLobby_Prefab_Path(bool istutorial);
    static std::string Get_MobileMain_Prefab_Path(bool istutorial);
    static std::string Get_MobileSMS_Prefab_Path(bool istutorial);
    static std::string Get_MobileHUD_Prefab_Path(bool istutorial);
    static std::string GetPhotoalbum_Prefab_Path(bool istutorial);
    static std::string GetFullPathThemePrefab(std::string_view path, std::string_view ui, std::string_view theme);
};

} // namespace game
