// Brings the logo's screen up and down.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

class LogoDirector : public SingletonMono<LogoDirector> {
    COMPONENT(LogoDirector)
  public:
    static Async<bool> Start_Enter(); // false: it could not be loaded, and the player has been told
    static void Leave();
};

} // namespace game
