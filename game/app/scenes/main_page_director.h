// Loads what the lobby needs, and lets go of it.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

class CMainPageDirector : public SingletonMono<CMainPageDirector> {
    COMPONENT(CMainPageDirector)
  public:
    static Async<bool> Start_Enter(); // false: it could not be loaded, and the player has been told
    static void Finish_Enter();       // lets go of the templates
    static void Leave();              // and of the screens
};

} // namespace game
