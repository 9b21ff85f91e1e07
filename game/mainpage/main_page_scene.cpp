/*
 * Brings the lobby up and takes it down again: Enter creates the manager, waits for the director,
 * builds the menus and only then fades in.
 */
#include "game/mainpage/main_page_scene.h"
#include "game/mainpage/main_page_director.h"
#include "game/mainpage/main_page_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

constexpr const char* MAIN_PAGE_MANAGER_NAME = "MainPageManager";
constexpr float FadeInSeconds = 0.2f;

void CMainPageScene::OnStart(int) { visit = Enter(); }

Async<> CMainPageScene::Enter() {
    main_page_manager = Object::Create(MAIN_PAGE_MANAGER_NAME)->Add<CMainPageManager>();
    co_await CMainPageDirector::Start_Enter();
    main_page_manager->Initalize();
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) {
        canvas->Fade->StartFadeAnim(FADE_TYPE::IN, FadeInSeconds);
        canvas->LoadingActivate(false);
    }
}

void CMainPageScene::OnFinish() {
    // Stopped first, so that an entry still waiting in Start_Enter cannot go on to initialize a
    // manager that is already finished.
    visit.Stop();
    if (main_page_manager) main_page_manager->OnFinish();
    CMainPageDirector::Finish_Enter();
    CMainPageDirector::Leave();
}

} // namespace game
