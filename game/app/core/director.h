// The root of the run: owns the scenes, passes each frame on to the current one, and changes from one to the next.
// Defined in wiring/director.cpp.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"
#include "game/app/core/base_scene.h"
#include <map>
#include <memory>

namespace engine {
class Group;
}

namespace game {

class CUIFader;
class IVirtualResourceLoader;

class CDirector : public Component {
    COMPONENT(CDirector)
  public:
    CDirector();
    ~CDirector() override;
    static Ref<CDirector> Instance(); // none: the game has not begun

    // Begins the change, which takes some frames. False: there is no such scene, or another change or a restart is under way.
    static bool ChangeScene(int targetSceneId, bool bRemainCurrentHierarchy = false);
    static Async<> ChangeEnded(); // at once, when none is under way

    static bool RegisterScene(int sceneId, std::unique_ptr<CBaseScene> scene); // false: the id is taken
    static bool UnregisterScene(int sceneId);
    static Ref<CBaseScene> GetRegisteredScene(int sceneId);
    static Ref<CBaseScene> GetCurrentScene(); // none while the scene changes
    static int GetCurrentSceneID(); // then: -1

    static IVirtualResourceLoader& GetVirtualResourceLoader();
    static Async<> UISceneFade(Ref<Group> canvas_group, bool bActive); // true: in

    void StopAppAllCoroutines() { StopRoutines(); }

    bool IsAppPaused() const { return isAppPaused; }

    bool IsAppResumed() const { return isAppResumed; }

    bool IsAppFocused() const { return isAppFocused; }

    Ref<CUIFader> ui_fader; // on the main camera
    bool GUIEventEnabled = false;

  private:
    void OnWake() override;
    void OnStart() override;
    void OnFrame() override;
    void OnFixed() override;
    void OnLate() override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnQuit() override;
    Async<> Change(int targetSceneId, bool bRemainCurrentHierarchy);

    std::map<int, std::unique_ptr<CBaseScene>> registered_scenes;
    std::unique_ptr<CBaseScene> boot_scene; // current until the first change
    Ref<CBaseScene> currentScene;
    Value<int> changes; // under way: one at most
    bool isAppPaused = false, isAppResumed = false, isAppFocused = false;
};

} // namespace game
