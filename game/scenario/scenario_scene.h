// The top-level scene that plays one story.
#pragma once
#include "game/app/core/base_scene.h"

namespace game {

class ScenarioSceneManager;

class ScenarioScene : public CBaseScene {
  public:
    void OnStart(int previousSceneId) override;
    void OnFinish() override;

  private:
    Async<> Visit();
    void DoEnter();
    static Async<> ReturnAfterFailure();
    static void SetStaticCanvasOrder(bool isEntering);

    Routine visit;
    Ref<ScenarioSceneManager> manager;
};

} // namespace game
