// Loads and releases the logo's screen.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct LogoDirector {
    // Throws the failure of a load step.
    static Async<> Start_Enter();
    static void Leave();
};

} // namespace game
