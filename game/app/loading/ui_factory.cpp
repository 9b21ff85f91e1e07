/*
 * Passes requests by screen id on to the UI service, and turns the id or a scene name into load
 * data first. The package choice is the one state kept here. It holds for later LoadUI calls until
 * it is changed, so callers with different needs must set it before each load.
 */
#include "game/app/loading/ui_factory.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/ui_service.h"
#include "game/data/resources/asset_path_finder.h"

namespace game {

std::string CUIFactory::GetUIName(int uiId) { return CAssetPathFinder::Get_Path(uiId); }

Async<> CUIFactory::LoadUI(int uiId) {
    return CCoreServices::GetUIService().LoadUI(ResourceLoaderData::UI(GetUIName(uiId)), uiId, bUseAssetbundle);
}

// This reads from the package whatever UseAssetbundle chose.
Async<> CUIFactory::LoadScenarioScene(int uiId, std::string sceneName) {
    return CCoreServices::GetUIService().LoadUI(ResourceLoaderData::ScenarioScene(sceneName), uiId, true);
}

bool CUIFactory::IsUILoaded(int uiId) { return CCoreServices::GetUIService().IsUILoaded(uiId); }

Ref<CContentsUI> CUIFactory::GetUI(int uiId) { return CCoreServices::GetUIService().GetContentsUI(uiId); }

void CUIFactory::EnableUI(int uiId) { CCoreServices::GetUIService().EnableUI(uiId); }

void CUIFactory::DisableUI(int uiId) { CCoreServices::GetUIService().DisableUI(uiId); }

bool CUIFactory::DestroyUI(int uiId) { return CCoreServices::GetUIService().DestroyUI(uiId); }

} // namespace game
