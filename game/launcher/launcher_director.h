// Brings the launcher's screens up and down.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct CLauncherDirector {
    static Async<bool> Start_Enter(); // false: they could not be loaded, and the player has been told
    static void Leave();
};

} // namespace game
