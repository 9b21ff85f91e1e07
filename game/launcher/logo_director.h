// Brings the logo's screen up and down.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct LogoDirector {
    static Async<> Start_Enter(); // throws what went wrong
    static void Leave();
};

} // namespace game
