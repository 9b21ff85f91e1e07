#include "game/launcher/logo_scene.h"
#include "engine/ui/graphic.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/loading/ui_service.h"
#include "game/common/types/ids.h"
#include "game/launcher/logo_canvas_manager.h"
#include "game/launcher/logo_director.h"

namespace game {

static Ref<Object> Screen() { return CCoreServices::GetUIService().GetContentsRootObject(CUIId::LOGO_UI); }

void LogoScene::OnStart(int) {
    leaving.Stop(); // or it would take the new screen away
    visit = Enter();
}

Async<> LogoScene::Enter() {
    std::string failure;
    try {
        co_await LogoDirector::Start_Enter();
    } catch (const std::exception& error) {
        failure = error.what();
    }
    if (!failure.empty()) { // the game can do without
        Log(LogLevel::Error, "no logo: " + failure);
        CDirector::ChangeScene(CSceneId::LAUNCHER);
        co_return;
    }
    CCoreServices::GetUIService().EnableUI(CUIId::LOGO_UI);
    Ref<LogoCanvasManager> logo = Screen()->Get<LogoCanvasManager>();
    logo->Initialize();
    co_await CDirector::UISceneFade(Screen()->Get<Group>(), true);
    logo->Run(logo->LogoEntry());
}

void LogoScene::OnFinish() {
    visit.Stop();
    leaving = LeaveUIScene();
}

Async<> LogoScene::LeaveUIScene() {
    if (Ref<Object> screen = Screen()) co_await CDirector::UISceneFade(screen->Get<Group>(), false);
    LogoDirector::Leave();
}

} // namespace game
