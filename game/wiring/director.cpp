/*
 * Owns the scene objects, lets one of them be current and passes frame and application events on
 * to it. Scenes wait in a table by id, while the bootstrap scene is held apart and dropped after
 * the first change. ChangeScene checks a request and starts Change, which finishes the old scene,
 * clears the hierarchy if asked to and starts the new one. In between there is no current scene,
 * so code that uses it has to allow for none.
 */
#include "game/app/core/director.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/scene/scenes.h"
#include "engine/text/format.h"
#include "game/app/core/ui_fader.h"
#include "game/app/qotools/qo_object.h"
#include "game/common/types/ids.h"
#include "game/common/types/reward_type.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/toast.h"
#include "game/ui/popup/popup_manager.h"
#include "game/wiring/boot_strap_scene.h"
#include <algorithm>
#include <utility>

namespace game {

DESCRIBE(CDirector, Component, FIELD(ui_fader, "MainCamera"), FIELD(GUIEventEnabled));

// This empty scene is loaded between two others.
constexpr const char* VOID_SCENE_NAME = "void";

CDirector::CDirector() = default;
CDirector::~CDirector() = default;

Ref<CDirector> CDirector::Instance() { return Stage::Find<CDirector>(); }

// The bootstrap scene is made here but started in OnStart, so its constructor's work is done
// before any scene runs.
void CDirector::OnWake() {
    GetObject().KeepAlive();
    boot_scene = std::make_unique<CBootStrapScene>();
    boot_scene->SetSceneId(CBootStrapScene::ID);
    currentScene = boot_scene.get();
}

void CDirector::OnStart() {
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance()) { // It is loaded with the first scene, and outlives it.
        canvas->GetObject().SetParent({});
        canvas->GetObject().KeepAlive();
    }
    // No scene came before, so the bootstrap scene is given its own id as the previous one.
    if (currentScene) currentScene->OnStart(CBootStrapScene::ID);
}

// Frame and application events are forwarded to the current scene.
void CDirector::OnFrame() {
    if (ForwardsFrames()) currentScene->OnUpdate();
}

void CDirector::OnFixed() {
    if (ForwardsFrames()) currentScene->OnFixedUpdate();
}

void CDirector::OnLate() {
    if (ForwardsFrames()) currentScene->OnLateUpdate();
    // Asked again because OnLateUpdate may have begun a scene change, which leaves no current
    // scene.
    if (ForwardsFrames() && GUIEventEnabled) currentScene->OnGUI();
}

void CDirector::OnPause(bool paused) {
    // The flags are set before the check for a scene, so they stay right during a change, when no
    // scene hears of the event.
    isAppPaused = paused;
    isAppResumed = !paused;
    if (!currentScene) return;
    if (paused) currentScene->OnAppPaused();
    else currentScene->OnAppResumed();
}

void CDirector::OnFocus(bool focused) {
    isAppFocused = focused;
    if (!currentScene) return;
    if (focused) currentScene->OnAppFocusGained();
    else currentScene->OnAppFocusLost();
}

void CDirector::OnQuit() {
    // Ends a scene change under way before the scenes it works with are destroyed. After that the
    // scene gets its exit call while the singletons still exist, and the table is emptied last.
    StopRoutines();
    if (currentScene) { // During a scene change, the singletons are left as they are.
        currentScene->OnAppExit();
        DisposeSingletons();
    }
    registered_scenes.clear();
    boot_scene.reset();
}

// The disposable singletons.

bool CDirector::RegisterDisposable(Handler disposal) {
    std::vector<Handler>& all = Instance()->registered_singletons;
    // A handler registered twice would run twice, so the second one is refused.
    if (std::ranges::count(all, disposal) > 0) return false;
    all.push_back(disposal);
    return true;
}

void CDirector::DisposeSingletons() {
    constexpr int NoArgument = 0;
    // The list is emptied before the first handler runs. A singleton registered again during
    // disposal thus goes into a fresh list and does not disturb this loop.
    for (const Handler& disposal : std::exchange(registered_singletons, {}))
        if (disposal) disposal.Run(&NoArgument);
}

// The scenes.

bool CDirector::RegisterScene(int sceneId, std::unique_ptr<CBaseScene> scene) {
    scene->SetSceneId(sceneId);
    // An id already taken keeps its old scene: the result is false and the new object is destroyed
    // on return.
    return Instance()->registered_scenes.try_emplace(sceneId, std::move(scene)).second;
}

bool CDirector::UnregisterScene(int sceneId) { return Instance()->registered_scenes.erase(sceneId); }

// The table keeps ownership. An unknown id gives null, which ChangeScene uses to refuse a target.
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
    // The result is -1 without a director and also in the middle of a scene change.
    return scene ? scene->GetSceneId() : -1;
}

static bool IsStart(int sceneId) { return sceneId == CSceneId::LOGO_SCENE || sceneId == CSceneId::LAUNCHER; }

// Returns false if the request is refused and true if the change was started or the target is
// already current. A request during another change is dropped, not queued; ChangeEnded lets a
// caller wait for its turn.
bool CDirector::ChangeScene(int targetSceneId, bool bRemainCurrentHierarchy) {
    Ref<CDirector> director = Instance();
    if (!director || director->changes || !GetRegisteredScene(targetSceneId)) return false;
    // During a restart, such a request comes from the session that has just ended.
    if (CSharedParameter::Instance().isRestartApplication && !IsStart(targetSceneId)) return false;
    if (targetSceneId == GetCurrentSceneID()) return true;
    CPopupManager::RemoveRewardEffectPopup(REWARD_TYPE::NONE);
    Toast::SetHideToast();
    director->RunWhileShown(director->Change(targetSceneId, bRemainCurrentHierarchy));
    return true;
}

// Another change may have begun by the time the wait is over, hence the loop.
Async<> CDirector::ChangeEnded() {
    while (Instance()->changes) co_await Instance()->changes;
}

Async<> CDirector::Change(int targetSceneId, bool bRemainCurrentHierarchy) {
    // Held until the routine ends, OnStart included, so a scene cannot ask for the next change
    // directly from its OnStart.
    Hold change(changes);
    int previousSceneId = currentScene->GetSceneId();
    currentScene->OnFinish();
    // From here on, events find no scene. The id had to be read before this, as the new scene is
    // told where the player came from.
    currentScene = {};
    if (Ref<CStaticCanvas> canvas = CStaticCanvas::Instance(); canvas && !IsStart(targetSceneId))
        canvas->LoadingActivate(true); // The target scene hides it.
    if (!bRemainCurrentHierarchy) co_await Scenes::Load(VOID_SCENE_NAME);
    // Follows the load of the empty scene, so that what only the old hierarchy used can be
    // released.
    CAssetService::ClearUnusedAssets();
    currentScene = GetRegisteredScene(targetSceneId);
    if (bRemainCurrentHierarchy) co_await EndOfFrame();
    // The bootstrap scene was still needed for OnFinish above. In later changes this does nothing.
    boot_scene.reset();
    currentScene->OnStart(previousSceneId);
}

IVirtualResourceLoader& CDirector::GetVirtualResourceLoader() { return Stage::Get<IVirtualResourceLoader>(); }

Async<> CDirector::UISceneFade(Ref<Group> canvas_group, bool bActive) {
    return Instance()->ui_fader->FadeCanvasGroup(canvas_group, bActive);
}

// Lists the name of each object on the stage with a running number, as in "0: Name". It is a
// snapshot and judges nothing; finding a leak means comparing two of them.
std::string CDirector::Detect_Memory_Leak() {
    std::string lines;
    int position = 0;
    for (Ref<Object> root : Stage::Roots())
        for (Ref<Object> object : QoTools::QoObject::GetAllChild(root)) lines += Format("{0}: {1}\n", position++, object->GetName());
    return lines;
}

} // namespace game
