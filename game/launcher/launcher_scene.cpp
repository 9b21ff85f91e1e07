/*
 * Runs one visit to the launcher as a coroutine, from the director's entry work to the manager's
 * first state, and takes both down when the scene ends.
 */
#include "game/launcher/launcher_scene.h"
#include "game/data/shared_parameter.h"
#include "game/launcher/launcher_director.h"
#include "game/launcher/launcher_manager.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

void CLauncherScene::OnStart(int) { visit = Enter(); }

Async<> CLauncherScene::Enter() {
    co_await CLauncherDirector::Start_Enter();
    // A restart that was asked for in the logo's scene ends here.
    CSharedParameter::Instance().isRestartApplication = false;
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    canvas->SetSubPreProcessObject();
    canvas->LoadingActivate(false);
    launcher = CLauncherManager::Instance();
    launcher->Initialize();
}

void CLauncherScene::OnFinish() {
    // Stopped first, so that a half-done Enter cannot create the manager afterwards.
    visit.Stop();
    if (launcher) launcher->OnFinish();
    CLauncherDirector::Leave();
}

} // namespace game
