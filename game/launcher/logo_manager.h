// Starts the logo's screen once it is loaded. It lives for one visit of the logo scene.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

class LogoManager : public SingletonMono<LogoManager, Forgets::Nothing> {
    COMPONENT(LogoManager)
  public:
    static constexpr bool IsMadeAgain = true;

    // Shows the screen, fades it in and starts its sequence.
    Async<> Initialize();

    void OnFinish() { GetObject().Destroy(); }
};

} // namespace game
