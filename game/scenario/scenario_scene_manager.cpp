/*
 * Sets up the screen around a story and then hands control to the canvas manager it found there.
 * Initialize has to run first, because it fills manager, which the back button and the title use
 * unchecked; Process and BackPress test it and do nothing while it is null.
 */
#include "game/scenario/scenario_scene_manager.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/ui_service.h"
#include "game/common/types/ids.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/scenario/scenario_director.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {

DESCRIBE(ScenarioSceneManager, Component);

void ScenarioSceneManager::Initialize() {
    CUIService& screens = CCoreServices::GetUIService();
    manager = screens.GetContentsRootObject(CUIId::SCENARIO_UI)->Get<ScenarioSceneCanvasManager>();
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::SCENARIO;
    SetBackButton();
    screens.EnableUI(CUIId::SCENARIO_UI);
    screens.EnableUI(ScenarioDirector::SCENARIO_SCENE_UI);
    manager->SetTitleNumber();
    // Without a static canvas the fade is skipped and the story is shown at once.
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) canvas->Fade->StartFadeAnim(FADE_TYPE::IN, FadeInSeconds);
}

void ScenarioSceneManager::SetBackButton() {
    constexpr Vec2 TopLeft{0, 1}, Size{390, 160};
    Ref<Template> original = CCoreServices::GetAssetService().Get_Object_In_ResourcesTable(CAssetPathFinder::SCENARIO_UI_BACKBUTTON);
    Ref<Object> button = original->Copy(manager->GetObject().Find("SystemUI/SafeArea"), "BackButton");
    button->SetSiblingIndex(0);
    // Both anchors and the pivot are the parent's top left corner, so the button keeps its size of
    // 390 by 160 there however large the safe area is.
    button->Place({.anchorMin = TopLeft, .anchorMax = TopLeft, .pivot = TopLeft, .size = Size});
    manager->SetBackButton(button->Get<Button>());
}

void ScenarioSceneManager::Process() {
    if (manager) manager->Process();
}

void ScenarioSceneManager::BackPress() {
    // Being static, this has no instance of its own and looks for one on the stage.
    Ref<ScenarioSceneManager> visit = Stage::Find<ScenarioSceneManager>();
    if (visit && visit->manager) visit->manager->OnBackPress();
}

} // namespace game
