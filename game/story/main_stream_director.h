// Loads what the story map needs, and releases it.
#pragma once
#include "engine/core/async.h"

namespace game {
using namespace engine;

struct CMainStreamDirector {
    // Runs the scene's load steps. After a failure it never returns: the player is offered a restart.
    static Async<> Start_Enter();
    // Releases the scene's templates.
    static void Finish_Enter();
    // Destroys the scene's screens and clears the caches of pictures and sounds.
    static void Leave();
};

} // namespace game
