/*
 * Brings the player into a story scene and out again. OnStart launches Visit, which loads the
 * story, sets up the manager and hands over to its Process, while a failure on the way leads
 * through an alert back to the map. OnFinish stops the visit and takes back what it set up.
 */
#include "game/scenario/scenario_scene.h"
#include "engine/ui/graphic.h"
#include "game/app/core/director.h"
#include "game/common/types/ids.h"
#include "game/scenario/scenario_director.h"
#include "game/scenario/scenario_scene_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

void ScenarioScene::OnStart(int) { visit = Visit(); }

Async<> ScenarioScene::Visit() {
    try {
        co_await ScenarioDirector::Start_Enter();
        // This has to come before Process, as it fetches and initialises the manager.
        DoEnter();
        manager->Process();
        co_return;
    } catch (const std::exception& error) {
        Log(LogLevel::Error, std::string("a story cannot be loaded: ") + error.what());
    }
    co_await ReturnAfterFailure();
}

void ScenarioScene::DoEnter() {
    manager = ScenarioSceneManager::Instance();
    manager->Initialize();
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) {
        SetStaticCanvasOrder(true);
        canvas->LoadingActivate(false);
    }
}

Async<> ScenarioScene::ReturnAfterFailure() {
    // No story was completed, so a member noted as cleared must not survive into a later one.
    MissionManager::Instance()._clearMemberScenario = MEMBER_TYPE::MEMBER_NONE;
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    // The loading screen and the fade must go first, or they would cover the alert.
    canvas->LoadingActivate(false);
    canvas->Fade->StartFadeAnim(FADE_TYPE::IN, ScenarioSceneManager::FadeInSeconds);
    co_await CPopupManager::WaitUntilClosed(CPopupManager::Alert("Story_Load_Failed"));
    CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE);
}

// A story has canvases of its own, above all of which the popups must lie.
void ScenarioScene::SetStaticCanvasOrder(bool isEntering) {
    constexpr int AboveStory = 10, Usual = 1;
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) canvas->GetObject().Get<Canvas>()->SetOrder(isEntering ? AboveStory : Usual);
}

void ScenarioScene::OnFinish() {
    // Stopped first, so that a load still under way cannot go on to enter a scene that is being
    // taken down. The manager is null if the visit never got as far as DoEnter.
    visit.Stop();
    if (manager) manager->GetObject().Destroy();
    SetStaticCanvasOrder(false);
    ScenarioDirector::Leave();
}

} // namespace game
