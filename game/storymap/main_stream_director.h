// Loads what the story map needs, and lets go of it.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct CMainStreamDirector {
    static Async<> Start_Enter(); // never comes back from a failure
    static void Leave();
};

} // namespace game
