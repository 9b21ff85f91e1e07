// Brings the launcher's screens up and down.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct CLauncherDirector {
    // Loads the screens. After a failure, whose message restarts the game, it never returns.
    static Async<> Start_Enter();
    // Destroys them, and covers the screen.
    static void Leave();
};

} // namespace game
