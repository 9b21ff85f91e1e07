// The lobby, and the contents that are entered from it.
#pragma once
#include "game/app/core/base_scene.h"

namespace game {

class CMainPageManager;

class CMainPageScene : public CBaseScene {
  public:
    void OnStart(int previousSceneId) override;
    void OnFinish() override;

  private:
    Async<> Enter();
    Routine visit;
    Ref<CMainPageManager> main_page_manager;
};

} // namespace game
