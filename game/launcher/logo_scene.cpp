/*
 * Runs a visit of the scene as two routines. The visit loads the screen and hands it to the
 * manager; the leaving fades it out, destroys the manager's object and releases the screen, in
 * that order. A start or finish first stops the other routine, so that the two don't work on the
 * screen together.
 */
#include "game/launcher/logo_scene.h"
#include "engine/ui/graphic.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/app/loading/ui_service.h"
#include "game/common/types/ids.h"
#include "game/launcher/logo_director.h"
#include "game/launcher/logo_manager.h"

namespace game {

static Ref<Object> Screen() { return CCoreServices::GetUIService().GetContentsRootObject(CUIId::LOGO_UI); }

void LogoScene::OnStart(int) {
    leaving.Stop(); // The last visit's fade-out would destroy the new screen.
    visit = Enter();
}

Async<> LogoScene::Enter() {
    std::string failure;
    try {
        co_await LogoDirector::Start_Enter();
    } catch (const std::exception& error) {
        failure = error.what();
    }
    if (!failure.empty()) { // The game can start without its logo.
        Log(LogLevel::Error, "no logo: " + failure);
        CDirector::ChangeScene(CSceneId::LAUNCHER);
        co_return;
    }
    manager = LogoManager::Instance();
    co_await manager->Initialize();
}

void LogoScene::OnFinish() {
    visit.Stop();
    leaving = LeaveUIScene();
}

Async<> LogoScene::LeaveUIScene() {
    if (Ref<Object> screen = Screen()) co_await CDirector::UISceneFade(screen->Get<Group>(), false);
    // The manager is null when the first visit failed or ended before its screen was loaded.
    if (manager) manager->OnFinish();
    LogoDirector::Leave();
}

} // namespace game
