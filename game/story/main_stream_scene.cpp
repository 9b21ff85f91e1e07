/*
 * Runs one visit to the story map: it creates the manager, loads the scene in a routine, and lets
 * the manager set up the map only after that.
 */
#include "game/story/main_stream_scene.h"
#include "game/story/main_stream_director.h"
#include "game/story/main_stream_manager.h"

namespace game {

constexpr const char* MAIN_STREAM_MANAGER_NAME = "MainStreamManager";

void CMainStreamScene::OnStart(int) { visit = Enter(); }

Async<> CMainStreamScene::Enter() {
    main_stream_manager = Object::Create(MAIN_STREAM_MANAGER_NAME)->Add<CMainStreamManager>();
    co_await CMainStreamDirector::Start_Enter();
    main_stream_manager->Initalize(); // It hides the loading screen once the map is built.
}

void CMainStreamScene::OnFinish() {
    // Stopped first, because a routine still loading could otherwise go on to initialise a
    // destroyed manager.
    visit.Stop();
    if (main_stream_manager) main_stream_manager->GetObject().Destroy();
    CMainStreamDirector::Finish_Enter();
    CMainStreamDirector::Leave();
}

} // namespace game
