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
    // Returns null before the first scene has been loaded.
    static Ref<CDirector> Instance();

    // Begins a scene change, which takes some frames. Returns false if there is no such scene, or a change or a restart is under way.
    static bool ChangeScene(int targetSceneId, bool bRemainCurrentHierarchy = false);
    // Waits until no scene change is under way.
    static Async<> ChangeEnded();

    // Returns false if the id is taken.
    static bool RegisterScene(int sceneId, std::unique_ptr<CBaseScene> scene);
    static bool UnregisterScene(int sceneId);
    static Ref<CBaseScene> GetRegisteredScene(int sceneId);
    // While the scene changes, these return null and -1.
    static Ref<CBaseScene> GetCurrentScene();
    static int GetCurrentSceneID();

    // Has the singleton's Dispose called when the game ends: before the scenes go, in the order of registration.
    // Returns false if it is registered already.
    template <class T> static bool RegisterDisposableSingleton(T& singleton) { return RegisterDisposable(DisposalOf(singleton)); }

    // Returns false if it is not registered.
    template <class T> static bool UnRegisterDisposableSingleton(T& singleton) {
        return std::erase(Instance()->registered_singletons, DisposalOf(singleton)) > 0;
    }

    static IVirtualResourceLoader& GetVirtualResourceLoader();
    // Fades the group in (true) or out (false).
    static Async<> UISceneFade(Ref<Group> canvas_group, bool bActive);
    // Lists all live objects, one numbered line each. Compare two lists in a debugger to see what a screen leaves behind.
    static std::string Detect_Memory_Leak();

    void StopAppAllCoroutines() { StopRoutines(); }

    bool IsAppPaused() const { return isAppPaused; }

    bool IsAppResumed() const { return isAppResumed; }

    bool IsAppFocused() const { return isAppFocused; }

    // The fader on the main camera.
    Ref<CUIFader> ui_fader;
    bool GUIEventEnabled = false;

  private:
    template <class T> static Handler DisposalOf(T& singleton) { return Handler::Of<int>(&singleton, &T::Dispose); }

    static bool RegisterDisposable(Handler disposal);
    void DisposeSingletons();

    void OnWake() override;
    void OnStart() override;
    void OnFrame() override;
    void OnFixed() override;
    void OnLate() override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnQuit() override;
    Async<> Change(int targetSceneId, bool bRemainCurrentHierarchy);

    // Frames reach the current scene only outside a scene change.
    bool ForwardsFrames() const { return currentScene && !changes; }

    std::vector<Handler> registered_singletons;
    std::map<int, std::unique_ptr<CBaseScene>> registered_scenes;
    std::unique_ptr<CBaseScene> boot_scene; // It is current until the first change.
    Ref<CBaseScene> currentScene;
    Value<int> changes; // Counts the changes under way: one at most.
    bool isAppPaused = false, isAppResumed = false, isAppFocused = false;
};

} // namespace game
