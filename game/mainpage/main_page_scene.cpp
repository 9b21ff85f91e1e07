#include "game/mainpage/main_page_scene.h"
#include "game/mainpage/main_page_director.h"
#include "game/mainpage/main_page_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

void CMainPageScene::OnStart(int) { visit = Enter(); }

Async<> CMainPageScene::Enter() {
    main_page_manager = Object::Create("MainPageManager")->Add<CMainPageManager>();
    co_await CMainPageDirector::Start_Enter();
    main_page_manager->Initalize();
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) {
        canvas->Fade->StartFadeAnim(FADE_TYPE::IN, 0.2f);
        canvas->LoadingActivate(false);
    }
}

void CMainPageScene::OnFinish() {
    visit.Stop();
    if (main_page_manager) main_page_manager->OnFinish();
    CMainPageDirector::Leave();
}

} // namespace game
