// Loads what the lobby needs, and releases it.
#pragma once
#include "game/common/singleton.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/shared_ui/loading/themed_layout.h"

namespace game {
using namespace engine;

class CMainPageDirector : public Singleton<CMainPageDirector, Forgets::Nothing> {
  public:
    // Runs the scene's load steps. After a failure it never returns: the player is offered a restart.
    static Async<> Start_Enter();
    // Releases the scene's templates.
    static void Finish_Enter();
    // Destroys the scene's screens and clears the caches of pictures and sounds.
    static void Leave();

    ThemedLayout lobby{&CAssetPathFinder::Get_MainLobby_Prefab_Path};
};

} // namespace game
