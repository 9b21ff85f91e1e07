// Brings the launcher's screens up and down.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct CLauncherDirector {
    static Async<> Start_Enter(); // never comes back from a failure
    static void Leave();
};

} // namespace game
