// Where the layouts of effects stand that several screens load.
#pragma once

namespace game {

// Gathers the effect layouts under names, all below one root folder. The texts are passed on
// unchecked, so a typing error appears only as a failed load. Some of the layouts can also be
// reached by number through CAssetPathFinder, which has its own copy of their paths.
struct FxPath {
    static constexpr const char* MOBILE_HEART = "Fx_Kesh/Fx_03Agency/Fx_MobileHeart01";
    static constexpr const char* TUTORIAL_BTN_GLOW = "Fx_Kesh/Fx_Landing/Fx_BtnGlowTutorial01";
    static constexpr const char* TUTORIAL_HEART = "Fx_Kesh/Fx_Landing/Fx_HeartTutorial";
    // The spelling is part of the path, here and in TUTORIAL_TOUCH_WAVE; correcting it alone would
    // break the load.
    static constexpr const char* TUTORIAL_TOUCH_GUIDE = "Fx_Kesh/Fx_Landing/Fx_TuchGaideTutorial";
    static constexpr const char* TUTORIAL_BTN_GLOW_06 = "Fx_Kesh/Fx_Landing/Fx_BtnGlowTutorial06";
    // A layout of its own beside the 06 above, not another name for it.
    static constexpr const char* TUTORIAL_BTN_GLOW_06_1 = "Fx_Kesh/Fx_Landing/Fx_BtnGlowTutorial06_1";
    static constexpr const char* TUTORIAL_BTN_GLOW_07_1 = "Fx_Kesh/Fx_Landing/Fx_BtnGlowTutorial07_1";
    static constexpr const char* TUTORIAL_BTN_GLOW_08 = "Fx_Kesh/Fx_Landing/Fx_BtnGlowTutorial08";
    static constexpr const char* TUTORIAL_BTN_GLOW_09 = "Fx_Kesh/Fx_Landing/Fx_BtnGlowTutorial09";
    // CAssetPathFinder returns the same three paths for its transition effects 01 to 03, from its
    // own literals.
    static constexpr const char* MEMBER_SCENARIO_BG_FADE_01 = "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade01";
    static constexpr const char* MEMBER_SCENARIO_BG_FADE_02 = "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade02";
    static constexpr const char* MEMBER_SCENARIO_BG_FADE_03 = "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade03";
    // These three hold the same texts as the three above, so the tutorial shows the same layouts.
    // To give it others, change them here; to move the layouts, change both sets.
    static constexpr const char* MEMBER_SCENARIO_BG_FADE_01_TUTORIAL = "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade01";
    static constexpr const char* MEMBER_SCENARIO_BG_FADE_02_TUTORIAL = "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade02";
    static constexpr const char* MEMBER_SCENARIO_BG_FADE_03_TUTORIAL = "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade03";
    static constexpr const char* TUTORIAL_TOUCH_WAVE = "Fx_Kesh/Fx_Landing/Fx_TuchWaveTutorial";
    static constexpr const char* TUTORIAL_MOBILE_OPEN = "Fx_Kesh/Fx_Tutorial/Fx_TutorialBtnMobile";
    // The ending "_devel" belongs to the path.
    static constexpr const char* LAST_SCENARIO_ENDING = "Fx_Kesh/Fx_02Scenario/Fx_MemberStoryEnding_devel";
    static constexpr const char* LAST_MISSION_EFFECT = "Fx_Kesh/Fx_01Mission/Fx_Chapter_finished";
    static constexpr const char* MAINQUEST_BUTTON_EFFECT = "Fx_Kesh/Fx_01Mission/Fx_MainQuest02";
    // Some layouts begin with "FX_" and others with "Fx_". Keep the case as it stands, since a
    // lookup may tell them apart.
    static constexpr const char* STAGE_MAP_BUTTON = "Fx_Kesh/Fx_02Scenario/FX_StageButton";
    static constexpr const char* NEXT_CHAPTER = "Fx_Kesh/Fx_01Mission/Fx_BtnGlowChapter01";
    // This one and the next four are what CAssetPathFinder returns for the ids 2001 to 2005, in
    // the same order. Its literals are separate, so a moved layout has to be changed in both
    // places.
    static constexpr const char* TUTORIAL_STAGE_PLANE_RATING_01 = "Fx_Kesh/Fx_Landing/Fx_StagePlanetRatingTutorial01";
    static constexpr const char* TUTORIAL_MESSAGE_01 = "Fx_Kesh/Fx_Landing/Fx_messageTutorial01";
    static constexpr const char* MEMBER_SCENARIO_BG_FADE_05 = "Fx_Kesh/Fx_02Scenario/Fx_MemberscenarioBGFade05";
    static constexpr const char* TUTORIAL_CARD_GACHA_01 = "Fx_Kesh/Fx_Landing/Fx_CardGacha_Tut01";
    static constexpr const char* TUTORIAL_CARD_GACHA_02 = "Fx_Kesh/Fx_Landing/Fx_CardGacha_Tut02";
    static constexpr const char* TUTORIAL_STAGE_SLOT_TOUCH = "Fx_Kesh/Fx_Tutorial/Fx_TutorialTouch";
    // Straight and diagonal lines have separate layouts; the second differs by its ending
    // "_cross".
    static constexpr const char* BINGO_WIDTH_LINE = "Fx_Kesh/Fx_01Mission/FX_bingo_line01";
    static constexpr const char* BINGO_CROSS_LINE = "Fx_Kesh/Fx_01Mission/FX_bingo_line01_cross";
    // The next four share the beginning "Fx_Another2_MapObject_" and differ in the ending: two for
    // a cleared stage, two for one that opens.
    static constexpr const char* STAGE_MAP_DEFAULT_CLEAR_LIGHT = "Fx_Kesh/Fx_01Mission/Fx_Another2_MapObject_StageClear";
    static constexpr const char* STAGE_MAP_DEFAULT_OBJ_LIGHT = "Fx_Kesh/Fx_01Mission/Fx_Another2_MapObject_StageClear_flash";
    static constexpr const char* STAGE_MAP_NEW_CLOUD_CLEAR = "Fx_Kesh/Fx_01Mission/Fx_Another2_MapObject_StageOpen_cloud";
    static constexpr const char* STAGE_MAP_NEW_STAGE_OPEN = "Fx_Kesh/Fx_01Mission/Fx_Another2_MapObject_StageOpen_star";
    // The number in the path, 04_2, does not appear in the constant's name, unlike in the glow
    // effects above.
    static constexpr const char* TUTORIAL_ANOTHER_SEASON2_SELECT = "Fx_Kesh/Fx_Landing/Fx_BtnGlowTutorial04_2";
    static constexpr const char* EVENT_ACHIEVNEMENT = "Fx_Kesh/Fx_01Mission/FX_eventSlot01";
};

} // namespace game
