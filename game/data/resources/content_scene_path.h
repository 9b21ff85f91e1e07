// The paths of the content screens' scenes in their package.
#pragma once

namespace game {

// Each of these is returned by CAssetPathFinder::Get_Path for a CUIId, so a new screen needs a
// constant here and a case there.
struct ContentScenePath {
    static constexpr const char* GACHA = "UI/scenes/GachaUI";
    // The spelling belongs to the path and has to match the scene in the package.
    static constexpr const char* MAINSTREAM_MISSION = "UI/scenes/MainStream_MissonUI";
    static constexpr const char* MAINSTREAM_SCENARIO = "UI/scenes/MainStream_ScenarioUI";
    // The screen with the id AGENCY.
    static constexpr const char* PLAN = "UI/scenes/PlanUI";
    static constexpr const char* FRIEND = "UI/scenes/FriendUI";
    static constexpr const char* COLLECTIONS = "UI/scenes/CollectionsUI";
    static constexpr const char* CARD_MANAGEMENT = "UI/scenes/CardManagementUI";
    static constexpr const char* MOBILE = "UI/scenes/MobileUI";
    static constexpr const char* COSMETIC = "UI/scenes/CosmeticUI";
    static constexpr const char* SHOP = "UI/scenes/ShopUI";
    static constexpr const char* PHOTO_ALBUM = "UI/scenes/PhotoAlbumUI";
    static constexpr const char* EVENT_STAGE = "UI/scenes/EventStageUI";
    // The scene has another name than the constant, so search for both when it is renamed. The
    // same goes for SHOP_MAGIC below.
    static constexpr const char* GACHA_BOARD = "UI/scenes/EventGachaUI";
    static constexpr const char* AGENCY_ROOMS = "UI/scenes/AgencyRoomsUI";
    static constexpr const char* SHOP_MAGIC = "UI/scenes/MagicShopUI";
    static constexpr const char* ARCHIVE = "UI/scenes/ArchiveUI";
};

} // namespace game
