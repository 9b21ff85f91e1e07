#include "game/mainpage/contents_ui_transaction.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

static bool IsInTutorial() { return TutorialManager::Instance().CurrentStep < TutorialManager::GetTutorialLastNumber(); }

Async<> ThemedTemplatesTransaction::Excute_Transaction() {
    CAssetService& assets = CCoreServices::GetAssetService();
    for (const std::string& path : _AddLoadingQueueList) assets.Add_Object_LoadingQueue(path);
    return assets.ExcuteResourceLoading(true);
}

CMainLobbyUITransaction::CMainLobbyUITransaction() { _AddLoadingQueueList = {CAssetPathFinder::Get_MainLobby_Prefab_Path(IsInTutorial())}; }

CContentsUITransaction::CContentsUITransaction() {
    bool isTutorial = IsInTutorial();
    _AddLoadingQueueList = {
        CAssetPathFinder::Get_MobileHUD_Prefab_Path(isTutorial), CAssetPathFinder::Get_MobileMain_Prefab_Path(isTutorial),
        CAssetPathFinder::Get_MobileSMS_Prefab_Path(isTutorial), CAssetPathFinder::GetPhotoalbum_Prefab_Path(isTutorial)};
}

} // namespace game
