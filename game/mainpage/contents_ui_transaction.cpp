#include "game/mainpage/contents_ui_transaction.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

static std::vector<std::string> Paths() {
    bool isTutorial = TutorialManager::Instance().CurrentStep < TutorialManager::GetTutorialLastNumber();
    return {CAssetPathFinder::Get_MobileHUD_Prefab_Path(isTutorial), CAssetPathFinder::Get_MobileMain_Prefab_Path(isTutorial),
            CAssetPathFinder::Get_MobileSMS_Prefab_Path(isTutorial), CAssetPathFinder::GetPhotoalbum_Prefab_Path(isTutorial)};
}

CContentsUITransaction::CContentsUITransaction() : CObjectTransaction(Paths()) {}

} // namespace game
