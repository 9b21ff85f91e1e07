// Brings the logo's screen up and down.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct LogoDirector {
    static Async<bool> Start_Enter(); // false: it could not be loaded, and the player has been told
    static void Leave();
};

} // namespace game
