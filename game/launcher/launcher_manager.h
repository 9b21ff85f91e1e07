// Leads from the start of the game to the title screen, step by step.
#pragma once
#include "game/app/core/singleton_mono.h"

namespace game {

class CLauncherManager : public SingletonMono<CLauncherManager> {
    COMPONENT(CLauncherManager)
  public:
    void Initialize();

    void Process() {}

    void OnFinish(); // destroys it
};

} // namespace game
