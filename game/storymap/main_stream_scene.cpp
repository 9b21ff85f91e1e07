#include "game/storymap/main_stream_scene.h"
#include "game/storymap/main_stream_director.h"
#include "game/storymap/main_stream_manager.h"

namespace game {

void CMainStreamScene::OnStart(int) { visit = Enter(); }

Async<> CMainStreamScene::Enter() {
    main_stream_manager = Object::Create("MainStreamManager")->Add<CMainStreamManager>();
    co_await CMainStreamDirector::Start_Enter();
    main_stream_manager->Initalize(); // it takes the loading screen away when the map stands
}

void CMainStreamScene::OnFinish() {
    visit.Stop();
    if (main_stream_manager) main_stream_manager->GetObject().Destroy();
    CMainStreamDirector::Leave();
}

} // namespace game
