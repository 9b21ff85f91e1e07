/*
 * Pairs each data table with the function that loads it, and hands that list out in two ways.
 * PreloadList lends a read-only view of all rows, while _SetPreData returns a copy that the caller
 * owns and resets shared state first. A normal run gets every row and has _tableData emptied; a
 * run on the editor tool gets a shorter list and leaves _tableData alone. Both ways keep the order
 * of the rows. No loader runs here: the caller has to run those in the list it receives.
 */
#include "game/data/tables/preload_list.h"
#include "game/agency/agency_manager.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/cards/card_management_manager.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/archive/archive_data_manager.h"
#include "game/collections/pictorial/pictorial_book_manager.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/hash_tag_data_manager.h"
#include "game/data/tables/mobile_data_manager.h"
#include "game/gacha/board/event_gacha_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_manager.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/phone/mobile_string_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player_data_manager.h"
#include "game/quests/achieve_data_manager.h"
#include "game/quests/main_quest_manager.h"
#include "game/quests/quest_data_manager.h"
#include "game/quests/today_condition_data_manager.h"
#include "game/scenario/member_history_manager.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/shared_ui/loading/loading_manager.h"
#include "game/shop/magic_shop_data_manager.h"
#include "game/shop/shop_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

using E = EDataDefine;

// A row holds the table's name, its loader and an optional flag. Only the two string tables set
// the flag; the others leave it at its default. The array is constexpr, so it is complete before
// any code runs and does not depend on the order in which other statics are initialised. A new
// table needs a row here to be part of either list.
static constexpr Preloaded list[] = {
    {E::DATA_TABLE_CONFIGURE, CDefines::LoadConfigure},
    {E::DATA_LOADING, LoadingManager::LoadingData},
    {E::DATA_TABLE_EXP, CPlayerDataManager::LoadExpData},
    {E::DATA_TABLE_INTIMACY_EXP, CPlayerDataManager::LoadIntimacyData},
    {E::DATA_TABLE_ITEM, CItemManager::LoadNormalItemData},
    {E::DATA_TABLE_ITEM_SET, CItemManager::LoadItemSetData},
    {E::DATA_TABLE_ITEM_COSMETIC, CItemManager::LoadCosmeticItemData},
    {E::DATA_TABLE_MEMBER_CARD, CItemManager::LoadMemberCardItemData},
    {E::DATA_TABLE_SOUND, CSoundManager::LoadSoundDataTable},
    {E::DATA_TABLE_COLLECTIONS, PictorialBookManager::LoadTable},
    {E::DATA_TABLE_CUSTOM_LVUP, CardManagementManager::LoadCustomLvUpData},
    {E::DATA_TABLE_CUSTOM_MAKING, CardManagementManager::LoadCustomMakingData},
    {E::DATA_TABLE_CUSTOM_BREAK, CardManagementManager::LoadCustomBreakData},
    {E::DATA_TABLE_CUSTOM_EVOLUTION, CardManagementManager::LoadCustomEvolutionData},
    {E::DATA_ACHIEVE_MISSION, CAchieveDataManager::LoadMissionData},
    {E::DATA_TABLE_MC_LV, CardManagementManager::LoadLvData},
    {E::DATA_TABLE_CHAPTER_DATA, MissionDataManager::LoadChapterData},
    {E::DATA_TABLE_CHAPTER_MEMBERSCENARIO_DATA, MissionDataManager::LoadChapterMemberScenarioData},
    {E::DATA_TABLE_MISSION_DATA, MissionDataManager::LoadMissionData},
    {E::DATA_TABLE_MISSION_MEMBERSCENARIO_DATA, MissionDataManager::LoadMissionMemberSCenarioData},
    {E::DATA_TABLE_CONCEPT_DATA, MissionDataManager::LoadConceptData},
    {E::DATA_TABLE_CONCEPT_MEMBERSCENARIO_DATA, MissionDataManager::LoadMemberScenarioConceptData},
    {E::DATA_TABLE_DROPTABLE, MissionDataManager::LoadDropTable},
    {E::DATA_TABLE_DROPLIST, MissionDataManager::LoadDropItem},
    {E::DATA_ANOTHER_TWO_CHAPTER, AnotherTwoDataManager::LoadAnotherTwoChapterData},
    {E::DATA_ANOTHER_TWO_MISSION, AnotherTwoDataManager::LoadAnotherTwoMissionrData},
    {E::DATA_MISSION_COMPLETE_TEXT, AnotherTwoDataManager::LoadMissionCompleteText},
    {E::DATA_STRING, CResourceManager::LoadStringData, true},
    {E::DATA_STRING_MOBILE, CMobileStringManager::LoadStringData, true},
    {E::DATA_RESOURCE, CResourceManager::LoadResourceData},
    {E::DATA_TUTORIAL, TutorialManager::LoadTutorialData},
    {E::DATA_MOBILE, CMobileDataManager::LoadMobile},
    {E::DATA_TABLE_QUEST_DATA, CQuestDataManager::LoadQuestData},
    {E::DATA_TABLE_NAVIGATION_DATA, NavigationManager::LoadNavigationData},
    {E::DATA_BACKGROUND_DOWNLOAD, BackgroundDownloadDataManager::LoadFromDataFile},
    {E::DATA_PHOTOALBUM, CPhotoAlbumManager::LoadPhotoAlbumTable},
    {E::DATA_PHOTOALBUM_SET, CPhotoAlbumManager::LoadPhotoAlbumSetTable},
    {E::DATA_AGENCY_MEMBERCONDITION, CAgencyManager::LoadMemberConditionTableData},
    {E::DATA_AGENCY_SCHEDULE, CAgencyManager::LoadShceduleTableData},
    {E::DATA_MEMBER_HISTORY, CMemberHistoryManager::LoadHistoryTable},
    {E::DATA_MAIN_QUEST, CMainQuestManager::LoadMainQuestTable},
    {E::DATA_TABLE_PRICE_TIER, ShopManager::LoadPriceTierData},
    {E::DATA_TABLE_BUFF, ShopManager::LoadBuffData},
    {E::DATA_LEVEL_GUIDE, MissionDataManager::LoadLevelGuideDataTable},
    {E::DATA_TABLE_GACHABOARD, CEventGachaManager::LoadGachaBoardData},
    {E::DATA_HASHTAG, HashTagDataManager::LoadHashtagData},
    {E::DATA_TODAYCONDITION, CTodayConditionDataManager::LoadTodayConditionTable},
    {E::DATA_TODAYCONDITION_SLOT, CTodayConditionDataManager::LoadTodayConditionSlotTable},
    {E::DATA_INAPP_AD_REWARD, CInappAdsManager::LoadInappADTableData},
    {E::DATA_MAIN_LOBBY, CMainPageDataManager::LoadMainlobbyTableData},
    {E::DATA_MAGIC_SHOP_SLOT, CMagicShopDataManager::LoadMagicShopSlotTableData},
    {E::DATA_MAGIC_GACHA_DATA, CMagicShopDataManager::LoadMagicShopGachaItem},
    {E::DATA_ARCHIVE_VIDEO, CArchiveDataManager::LoadArchiveVideoTable},
    {E::DATA_ARCHIVE_CHANNEL, CArchiveDataManager::LoadArchiveChannelTable},
};

// The span points into the static array, so it stays valid for the whole run and costs no copy. It
// also contains the two tables that _SetPreData leaves out for the editor tool.
std::span<const Preloaded> PreloadList() { return list; }

std::vector<Preloaded> CDataManager::_SetPreData(bool isRunOnEditorTool) {
    // This happens at the call, in both modes, and not when the loaders run. Four loaders in the
    // list belong to the same class, and they must run after this step, or the clearing would undo
    // their work.
    CItemManager::ItemDataDicClear();
    // The copy is needed because rows may be erased below, while the constant list has to stay
    // whole for later calls.
    std::vector<Preloaded> tables(std::begin(list), std::end(list));
    if (!isRunOnEditorTool) {
        // Only a normal run starts with empty table data. On the editor tool, whatever _tableData
        // holds survives the call.
        _tableData.clear();
        return tables;
    }
    auto needsRunningGame = [](const Preloaded& entry) {
        // As a string_view, the name is compared by its characters. Comparing plain character
        // pointers would only tell whether both sides share an address.
        std::string_view table = entry.table;
        return table == E::DATA_MOBILE || table == E::DATA_BACKGROUND_DOWNLOAD;
    };
    // The remaining rows keep their relative order. Two of the 54 rows match, so the editor tool
    // gets 52.
    std::erase_if(tables, needsRunningGame);
    return tables;
}

} // namespace game
