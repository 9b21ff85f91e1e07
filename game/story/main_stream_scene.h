// The story map and its missions.
#pragma once
#include "game/app/core/base_scene.h"

namespace game {

class CMainStreamManager;

class CMainStreamScene : public CBaseScene {
  public:
    void OnStart(int previousSceneId) override;
    void OnFinish() override;

  private:
    Async<> Enter();
    Routine visit;
    Ref<CMainStreamManager> main_stream_manager;
};

} // namespace game
