/*
 * Brings up the services the game needs, then fills the director's scene table and leaves for the
 * logo scene. The constructor runs while the director wakes and OnStart when the director starts,
 * so the texts are ready before the steps here.
 */
#include "game/wiring/boot_strap_scene.h"
#include "game/app/core/director.h"
#include "game/common/types/ids.h"
#include "game/data/resources/resource_manager.h"
#include "game/launcher/launcher_scene.h"
#include "game/launcher/logo_scene.h"
#include "game/mainpage/main_page_scene.h"
#include "game/publisher/corvane_sdk.h"
#include "game/scenario/scenario_director.h"
#include "game/scenario/scenario_scene.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/story/main_stream_scene.h"

namespace game {

// The texts are there before anything of the first scene wakes.
CBootStrapScene::CBootStrapScene() { CResourceManager::Prepare(); }

void CBootStrapScene::OnStart(int) {
    Utility::QualityControl(false);
    CCorvaneSDK::Prepare();
    ScenarioDirector::Prepare();

    // Registration has to come before the change below, because ChangeScene refuses an id that is
    // not in the table.
    CDirector::RegisterScene(CSceneId::LOGO_SCENE, std::make_unique<LogoScene>());
    CDirector::RegisterScene(CSceneId::LAUNCHER, std::make_unique<CLauncherScene>());
    CDirector::RegisterScene(CSceneId::MAIN_PAGE_SCENE, std::make_unique<CMainPageScene>());
    CDirector::RegisterScene(CSceneId::MAIN_STREAM_MAP_SCENE, std::make_unique<CMainStreamScene>());
    CDirector::RegisterScene(CSceneId::SCENARIO_SCNE, std::make_unique<ScenarioScene>());
    // The director destroys this object in the course of the change, so nothing may rely on it
    // afterwards.
    CDirector::ChangeScene(CSceneId::LOGO_SCENE);
}

} // namespace game
