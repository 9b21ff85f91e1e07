// The first scene of every start: the publisher's film and the developer's logo.
#pragma once
#include "game/app/core/base_scene.h"

namespace game {

class LogoManager;

class LogoScene : public CBaseScene {
  public:
    void OnStart(int previousSceneId) override;
    void OnFinish() override;

  private:
    Async<> Enter();
    Async<> LeaveUIScene();
    Routine visit, leaving;
    Ref<LogoManager> manager;
};

} // namespace game
