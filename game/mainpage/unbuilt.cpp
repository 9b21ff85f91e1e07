/*
 * Registers the main page manager as a component, reports its initialization as not built, and
 * destroys its object at the finish.
 */
#include "game/common/not_built.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_manager.h"

namespace game {

DESCRIBE(CMainPageManager, Component);

void CMainPageManager::Initalize() { NotBuilt("CMainPageManager.Initalize"); }

void CMainPageManager::OnFinish() { GetObject().Destroy(); }

} // namespace game
