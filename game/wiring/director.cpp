#include "game/app/core/director.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/scene/scenes.h"
#include "game/app/core/ui_fader.h"
#include "game/common/types/ids.h"
#include "game/common/types/reward_type.h"
#include "game/data/assets/virtual_resource_loader.h"
#include "game/data/shared_parameter.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/popup/popup_manager.h"
#include "game/wiring/boot_strap_scene.h"

namespace game {

DESCRIBE(CDirector, Component, FIELD(ui_fader, "MainCamera"), FIELD(GUIEventEnabled));

CDirector::CDirector() = default;
CDirector::~CDirector() = default;

Ref<CDirector> CDirector::Instance() { return Stage::Find<CDirector>(); }

void CDirector::OnWake() {
    GetObject().KeepAlive();
    boot_scene = std::make_unique<CBootStrapScene>();
    boot_scene->SetSceneId(CBootStrapScene::ID);
    currentScene = boot_scene.get();
}

void CDirector::OnStart() {
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) { // it comes with this scene, and stays
        canvas->GetObject().SetParent({});
        canvas->GetObject().KeepAlive();
    }
    if (currentScene) currentScene->OnStart(CBootStrapScene::ID);
}

// The frame and the application, passed on.
void CDirector::OnFrame() {
    if (currentScene) currentScene->OnUpdate();
}

void CDirector::OnFixed() {
    if (currentScene) currentScene->OnFixedUpdate();
}

void CDirector::OnLate() {
    if (currentScene) currentScene->OnLateUpdate();
    if (currentScene && GUIEventEnabled) currentScene->OnGUI();
}

void CDirector::OnPause(bool paused) {
    isAppPaused = paused;
    isAppResumed = !paused;
    if (currentScene) paused ? currentScene->OnAppPaused() : currentScene->OnAppResumed();
}

void CDirector::OnFocus(bool focused) {
    isAppFocused = focused;
    if (currentScene) focused ? currentScene->OnAppFocusGained() : currentScene->OnAppFocusLost();
}

void CDirector::OnQuit() {
    StopRoutines();
    if (currentScene) currentScene->OnAppExit();
    registered_scenes.clear();
    boot_scene.reset();
}

// The scenes.
bool CDirector::RegisterScene(int sceneId, std::unique_ptr<CBaseScene> scene) {
    scene->SetSceneId(sceneId);
    return Instance()->registered_scenes.try_emplace(sceneId, std::move(scene)).second;
}

bool CDirector::UnregisterScene(int sceneId) { return Instance()->registered_scenes.erase(sceneId); }

Ref<CBaseScene> CDirector::GetRegisteredScene(int sceneId) {
    auto& scenes = Instance()->registered_scenes;
    auto found = scenes.find(sceneId);
    return found == scenes.end() ? nullptr : found->second.get();
}

Ref<CBaseScene> CDirector::GetCurrentScene() {
    Ref<CDirector> director = Instance();
    return director ? director->currentScene : Ref<CBaseScene>();
}

int CDirector::GetCurrentSceneID() {
    Ref<CBaseScene> scene = GetCurrentScene();
    return scene ? scene->GetSceneId() : -1;
}

static bool IsStart(int sceneId) { return sceneId == CSceneId::LOGO_SCENE || sceneId == CSceneId::LAUNCHER; }

bool CDirector::ChangeScene(int targetSceneId, bool bRemainCurrentHierarchy) {
    Ref<CDirector> director = Instance();
    if (!director || director->changes || !GetRegisteredScene(targetSceneId)) return false;
    if (CSharedParameter::Instance().isRestartApplication && !IsStart(targetSceneId)) return false; // whoever led there belongs to the past
    if (targetSceneId == GetCurrentSceneID()) return true;
    CPopupManager::RemoveRewardEffectPopup(REWARD_TYPE::NONE);
    Toast::SetHideToast();
    director->Start(director->Change(targetSceneId, bRemainCurrentHierarchy));
    return true;
}

Async<> CDirector::ChangeEnded() {
    while (Instance()->changes) co_await Instance()->changes;
}

Async<> CDirector::Change(int targetSceneId, bool bRemainCurrentHierarchy) {
    Hold change(changes);
    int previousSceneId = currentScene->GetSceneId();
    currentScene->OnFinish();
    currentScene = {};
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance(); canvas && !IsStart(targetSceneId))
        canvas->LoadingActivate(true); // the target hides it
    if (bRemainCurrentHierarchy) co_await EndOfFrame();
    else co_await Scenes::Load("void");
    boot_scene.reset();
    currentScene = GetRegisteredScene(targetSceneId);
    currentScene->OnStart(previousSceneId);
}

IVirtualResourceLoader& CDirector::GetVirtualResourceLoader() { return Stage::Get<IVirtualResourceLoader>(); }

Async<> CDirector::UISceneFade(Ref<Group> canvas_group, bool bActive) {
    return Instance()->ui_fader->FadeCanvasGroup(canvas_group, bActive);
}

} // namespace game
