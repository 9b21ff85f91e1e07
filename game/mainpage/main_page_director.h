// Loads what the lobby needs, and lets go of it.
#pragma once
#include "engine/core/stage.h"
#include <string>

namespace game {
using namespace engine;

class CMainPageDirector : public Singleton<CMainPageDirector> {
  public:
    static Async<> Start_Enter(); // never comes back from a failure
    static void Leave();

  private:
    std::string mainLobbyPath; // of the theme that it was loaded in
};

} // namespace game
