// The paths of templates and packages that several features load. Those that end with "/" go on with a name.
#pragma once

namespace game {

// Gathers template paths as compile-time constants, so a wrong one is noticed only when it is
// loaded. CAssetPathFinder returns two of them by number and builds the themed paths from the
// folder pairs; the rest are for use by name.
struct CPrefabPath {
    static constexpr const char* HUD = "UI/Common/Prefabs/NewHUD";
    static constexpr const char* SLOT_CHARACTER_CARD = "UI/Common/Prefabs/SlotCharacterCard";
    static constexpr const char* VOICE_PLAYER = "UI/Common/Prefabs/VoicePlayer";
    static constexpr const char* ANOTHER_STORY_INTRO = "UI/Popup/Popup_AnotherStoryIntro";
    // A folder, not a template: a name has to follow before it can be loaded.
    static constexpr const char* STYLING_TEXT_BOX = "UI/Cosmetic/Prefabs/Set/";
    // From here to PHOTOALBUM_THEME the folders come in pairs, plain and themed. CAssetPathFinder
    // picks one of each pair, and the themed folder holds the same names with "_" and the theme
    // added. Both need their final slash, because the parts are joined without one.
    static constexpr const char* MAIN_LOBBY = "UI/Main/Prefabs/";
    static constexpr const char* MAIN_LOBBY_THEME = "UI/Main_Theme/Prefabs/";
    static constexpr const char* MOBILE = "UI/Mobile/Prefabs/";
    static constexpr const char* MOBILE_THEME = "UI/Mobile_Theme/Prefabs/";
    static constexpr const char* PHOTOALBUM = "UI/Photoalbum/Prefabs/";
    static constexpr const char* PHOTOALBUM_THEME = "UI/Photoalbum_Theme/Prefabs/";
    static constexpr const char* MAIN_STREAM_MAP = "UI/MainStream/Prefab/Map";
    static constexpr const char* MAIN_STREAM_EVENT_STAGGE_MAP = "UI/MainStream/Prefab/EventStageMap";
    static constexpr const char* MAIN_STREAM_MAP_TURORIAL = "UI/MainStream/Prefab/Tutorial";
    // The Another2 templates have a folder of their own, apart from the MainStream ones above.
    static constexpr const char* MAIN_STREAM_ANOTHER2 = "UI/Another2/Prefabs/Another2_Map";
    static constexpr const char* ANOTHER_TWO_BG_OBJECT = "UI/Another2/Prefabs/Set";
    static constexpr const char* MAIN_STREAM_MISSION = "UI/MainStream/Prefab/MainStreamMission";
    static constexpr const char* MAIN_STREAM_EVENT_MISSION = "UI/MainStream/Prefab/EventMission";
    static constexpr const char* MAIN_STREAM_ANOTHER_TWO_MISSION = "UI/Another2/Prefabs/AnotherTwoMission";
    static constexpr const char* SCENARIO_BACK_BUTTON = "UI/MemberScenario/Prefabs/BackButton";
};

// These name packages, not single templates, so they are no use as the path of a prefab.
struct CAssetBundlePath {
    static constexpr const char* COSTUMES = "costumes";
    static constexpr const char* MISSION_DESCRIPTION = "mission/common/description";
    // The card thumbnails are split into seven packages. No constant covers them together, so code
    // that loads or unloads them all must go through each, and an eighth would have to be added
    // there too.
    static constexpr const char* THUMBNAIL_BEXO = "cards/bexo/thumbnail";
    static constexpr const char* THUMBNAIL_PELUN = "cards/pelun/thumbnail";
    static constexpr const char* THUMBNAIL_DRAVO = "cards/dravo/thumbnail";
    static constexpr const char* THUMBNAIL_TOVIK = "cards/tovik/thumbnail";
    static constexpr const char* THUMBNAIL_ELVO = "cards/elvo/thumbnail";
    static constexpr const char* THUMBNAIL_FENRO = "cards/fenro/thumbnail";
    static constexpr const char* THUMBNAIL_GAVRO = "cards/gavro/thumbnail";
    static constexpr const char* ITEMS_SUPPLIES = "items/supplies";
    static constexpr const char* PHOTOALBUMS_THUMBNAILS = "photo_albums/thumbnails";
};

} // namespace game
