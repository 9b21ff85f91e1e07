// Loads what the lobby needs, and releases it.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace game {
using namespace engine;

class CMainPageDirector : public Singleton<CMainPageDirector> {
  public:
    // Runs the scene's load steps. After a failure it never returns: the player is offered a restart.
    static Async<> Start_Enter();
    // Releases the scene's templates.
    static void Finish_Enter();
    // Destroys the scene's screens and clears the caches of pictures and sounds.
    static void Leave();

  private:
    // This remembers what was loaded, because the theme may change meanwhile.
    std::vector<std::string> listMainLobbyUIPath;
};

} // namespace game
