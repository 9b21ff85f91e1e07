// Loads what the lobby needs, and lets go of it.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace game {
using namespace engine;

class CMainPageDirector : public Singleton<CMainPageDirector> {
  public:
    static Async<bool> Start_Enter(); // false: it could not be loaded, and the player has been told
    static void Leave();

  private:
    std::string mainLobbyPath; // of the theme that it was loaded in
};

} // namespace game
