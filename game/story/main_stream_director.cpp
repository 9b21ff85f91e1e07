/*
 * Queues the story map's screen and the header's template as load steps, waits until they are
 * done, and gives everything back when the scene ends. Loading and releasing name the same ids, so
 * a change to one side needs the other.
 */
#include "game/story/main_stream_director.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/object_transaction.h"
#include "game/app/loading/ui_transaction.h"
#include "game/common/types/ids.h"
#include "game/data/assets/asset_service.h"
#include "game/shared_ui/loading/scene_loading.h"

namespace game {

Async<> CMainStreamDirector::Start_Enter() {
    // The steps have to be in the queue before LoadScene is awaited below.
    Ref<CTransactionExcutor> steps = QueueTransactions();
    steps->AddTransaction<CUITransaction>(CUIId::MAIN_STREAM_MAP);
    steps->AddTransaction<CObjectTransaction>(CAssetPathFinder::Get_Path(CAssetPathFinder::PREFAB_HUD_ID));
    co_await LoadScene();
    co_await NextFrame(); // The map is entered one frame after its last load.
}

void CMainStreamDirector::Finish_Enter() {
    CCoreServices::GetAssetService().Remove_Object_In_ResourcesTable(CAssetPathFinder::PREFAB_HUD_ID);
}

void CMainStreamDirector::Leave() {
    // Only the map's screen is loaded above. The other ids cover screens that can be opened during
    // the visit, such as those behind the bottom bar's menu.
    ReleaseScene({CUIId::MAIN_STREAM_MAP, CUIId::MAIN_STREAM_SCENARIO, CUIId::MAIN_STREAM_MISSON, CUIId::GACHA_UI, CUIId::AGENCY,
                  CUIId::FRIEND, CUIId::COLLECTIONS, CUIId::CARD_MANAGERMENT, CUIId::MOBILE, CUIId::COSMETIC, CUIId::SCENARIO_UI,
                  CUIId::DAILY_QUEST_UI, CUIId::SHOP, CUIId::PHOTO_ALBUM, CUIId::MAIN_QUEST, CUIId::EVENT_STAGE, CUIId::SHOP_MAGIC,
                  CUIId::ARCHIVE});
}

} // namespace game
