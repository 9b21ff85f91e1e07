// Loads what the story map needs, and lets go of it.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct CMainStreamDirector {
    static Async<bool> Start_Enter(); // false: it could not be loaded, and the player has been told
    static void Leave();
};

} // namespace game
