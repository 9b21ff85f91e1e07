// The title screen and all that happens before the player is in the game.
#pragma once
#include "game/app/core/base_scene.h"

namespace game {

class CLauncherScene : public CBaseScene {
  public:
    void OnStart(int previousSceneId) override;
    void OnFinish() override;

  private:
    Async<> Enter();
    Routine visit;
};

} // namespace game
