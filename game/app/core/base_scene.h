// One of the few top-level scenes of the game. It lives for the whole run and is entered and left many times.
#pragma once
#include "engine/core/host.h"

namespace game {
using namespace engine;

// The director forwards these events to the current scene.
class ISceneEventListener {
  public:
    virtual ~ISceneEventListener() = default;

    virtual void OnAppPaused() {}

    virtual void OnAppResumed() {}

    virtual void OnAppFocusGained() {}

    virtual void OnAppFocusLost() {}

    virtual void OnAppExit() {}

    virtual void OnUpdate() {}

    virtual void OnFixedUpdate() {}

    virtual void OnLateUpdate() {}

    // Called last in a frame, and only while the director's GUIEventEnabled is set.
    virtual void OnGUI() {}

    virtual void OnStart(int previousSceneId) = 0;
    virtual void OnFinish() = 0;
};

class CBaseScene : public Host, public ISceneEventListener {
  public:
    int GetSceneId() const { return sceneId; }

    void SetSceneId(int id) { sceneId = id; }

  private:
    int sceneId = -1;
};

} // namespace game
