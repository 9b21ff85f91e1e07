/*
 * Queues the load steps of the lobby's scene, drops the templates once they have been copied, and
 * releases the screens on leaving. Start_Enter comes first, then CMainPageManager::Initalize takes
 * the HUD, effect and lobby templates, and only after that may Finish_Enter run, since it removes
 * them.
 */
#include "game/mainpage/main_page_director.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/object_transaction.h"
#include "game/app/loading/ui_transaction.h"
#include "game/common/types/ids.h"
#include "game/data/assets/asset_service.h"
#include "game/mainpage/contents_ui_transaction.h"
#include "game/shared_ui/loading/scene_loading.h"

namespace game {

// Start_Enter loads from this list and Finish_Enter removes by it, so an effect added here is
// covered at both ends.
static constexpr int EFFECTS[] = {CAssetPathFinder::MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_01,
                                  CAssetPathFinder::MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_02,
                                  CAssetPathFinder::MAIN_LOBBY_CONTENTMOVE_TRANSITION_EFFECT_03};

Async<> CMainPageDirector::Start_Enter() {
    CTransactionInfo effects;
    for (int effect : EFFECTS) effects.assetPathList.push_back(CAssetPathFinder::Get_Path(effect));

    Ref<CTransactionExcutor> steps = QueueTransactions();
    steps->AddTransaction<CUITransaction>(CUIId::MAIN_PAGE_UI);
    steps->AddTransaction<CObjectTransaction>(CAssetPathFinder::Get_Path(CAssetPathFinder::PREFAB_HUD_ID));
    steps->AddTransaction<CMainLobbyUITransaction>();
    steps->AddTransaction<CObjectTransaction>(effects);
    return LoadScene();
}

void CMainPageDirector::Finish_Enter() {
    CAssetService& assets = CCoreServices::GetAssetService();
    assets.Remove_Object_In_ResourcesTable(CAssetPathFinder::PREFAB_HUD_ID);
    for (int effect : EFFECTS) assets.Remove_Object_In_ResourcesTable(effect);
    Instance().lobby.Release();
}

// The list goes beyond the one screen Start_Enter queues, to contents opened later from the lobby.
// A new content that should go away with this scene needs its id here.
void CMainPageDirector::Leave() {
    ReleaseScene({CUIId::MAIN_PAGE_UI, CUIId::GACHA_UI,          CUIId::AGENCY,
                  CUIId::FRIEND,       CUIId::COLLECTIONS,       CUIId::CARD_MANAGERMENT,
                  CUIId::MOBILE,       CUIId::COSMETIC,          CUIId::AUTH_UI,
                  CUIId::SCENARIO_UI,  CUIId::DAILY_QUEST_UI,    CUIId::SHOP,
                  CUIId::CHECK_CDN,    CUIId::RESOURCE_DOWNLOAD, CUIId::LAUNCHER,
                  CUIId::OPTION,       CUIId::PHOTO_ALBUM,       CUIId::MAIN_QUEST,
                  CUIId::GACHA_BOARD,  CUIId::AGENCY_ROOMS,      CUIId::SHOP_MAGIC,
                  CUIId::ARCHIVE});
}

} // namespace game
