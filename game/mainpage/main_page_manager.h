// Runs the lobby while its scene is open.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

class CMainPageManager : public SingletonMono<CMainPageManager> {
    COMPONENT(CMainPageManager)
  public:
    void Initalize();
    void OnFinish(); // destroys it
};

} // namespace game
